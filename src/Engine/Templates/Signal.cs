using System.Reflection;

namespace Nookery.Engine;

/// <summary>An operation that a template has bound to an event, with its fixed argument if it has one.</summary>
public sealed record Binding(SceneThing Target, MethodInfo Method, object?[] Arguments)
{
    public void Invoke()
    {
        if (Target.Exists())
            Method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, Arguments, null);
    }
}

/// <summary>An event that templates can bind. Copies keep those bindings; handlers added at run time stay behind.</summary>
public abstract class SignalBase
{
    public Binding[] Bindings { get; internal set; } = [];

    private protected void InvokeBindings()
    {
        foreach (var binding in Bindings)
            Log.Guard(static binding => binding.Invoke(), binding, binding.Target);
    }
}

/// <summary>An event without a value. A fault in one handler is logged and the next one runs.</summary>
public sealed class Signal : SignalBase
{
    Action? handlers;

    public void Add(Action handler) => handlers += handler;

    public void Remove(Action handler) => handlers -= handler;

    /// <summary>Makes this the only handler, apart from what the template bound.</summary>
    public void Set(Action handler) => handlers = handler;

    /// <summary>Removes the handlers and leaves what the template bound.</summary>
    public void Clear() => handlers = null;

    public void Invoke()
    {
        InvokeBindings();
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Log.Guard(handler);
    }
}

/// <summary>An event with a value for its handlers. What a template bound gets its own fixed argument.</summary>
public sealed class Signal<T> : SignalBase
{
    Action<T>? handlers;

    public void Add(Action<T> handler) => handlers += handler;

    public void Remove(Action<T> handler) => handlers -= handler;

    public void Invoke(T value)
    {
        InvokeBindings();
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Log.Guard(handler, value);
    }
}
