using System.Diagnostics.CodeAnalysis;

namespace Nookery.Engine;

/// <summary>An object or a component: something that can be destroyed while others still point at it.</summary>
public abstract class SceneThing
{
    volatile bool isDestroyed;

    public bool IsDestroyed
    {
        get => isDestroyed;
        private protected set => isDestroyed = value;
    }
}

/// <summary>The one test that covers both "never there" and "destroyed"; <c>?.</c> and <c>is null</c> see only the first.</summary>
public static class Existence
{
    public static bool Exists([NotNullWhen(true)] this SceneThing? thing) => thing is { IsDestroyed: false };

    /// <summary>Null for a destroyed thing, so that <c>thing.OrNull()?.Do()</c> is safe.</summary>
    public static T? OrNull<T>(this T? thing) where T : SceneThing => thing.Exists() ? thing : null;
}
