/*
 * Turns XML into objects by reflection: Bind pairs the attributes and child elements of an element
 * with the members of a target, and FromText or FromElement makes the value that the member's type
 * asks for, coming back to Bind for nested objects. Try wraps the single steps, so that a bad
 * value becomes a Problem while its siblings are still read. Bind also notes its targets in a
 * table, which Finish checks when strict and then empties, so Finish has to follow the Bind calls
 * it is to cover. Problems pile up for as long as the binder lives.
 */
using System.Collections;
using System.Reflection;
using System.Xml.Linq;

namespace Nookery.Engine;

/// <summary>Sets the fields of components and records from elements, and gathers all that is wrong on the way.</summary>
sealed class Binder(bool isStrict)
{
    static readonly Scope nowhere = new("", new("", null, isLive: false), [], null);

    readonly List<Problem> problems = [];
    /// <summary>
    /// Keyed by identity, so that two targets that compare equal are both kept, each with its own
    /// element. UsedAt, where there is one, is the element that Finish blames instead.
    /// </summary>
    readonly Dictionary<object, (XElement Element, XElement? UsedAt)> bound = new(ReferenceEqualityComparer.Instance);

    public IReadOnlyList<Problem> Problems => problems;

    public void Report(XElement element, string message) => problems.Add(Problem.At(element, message));

    public void LogProblems() => problems.ForEach(problem => Log.Error(problem.ToString()));

    /// <summary>
    /// Turns the three expected kinds of exception into a problem at the element; other kinds pass
    /// through. What the step did before it failed stays done. Where calls are nested, the
    /// innermost one reports.
    /// </summary>
    public void Try(XElement element, XAttribute? attribute, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error) when (error is FormatException or ContentException or TargetInvocationException)
        {
            // Reflection wraps what a setter or constructor throws, so the message worth reading
            // is that of the inner exception.
            var message = (error is TargetInvocationException ? error.InnerException! : error).Message;
            Report(element, attribute is null ? message : $"{attribute}: {message}");
        }
    }

    /// <summary>
    /// Gives null only for an unknown class. A record with faulty fields is still returned, so a
    /// caller has to look at Problems too.
    /// </summary>
    public Record? ReadRecord(XElement element)
    {
        if (KnownClasses.Find(element.Name.LocalName) is not { } type || !type.IsAssignableTo(typeof(Record)))
        {
            Report(element, $"there is no record class {element.Name}");
            return null;
        }

        var record = (Record)Bind(Activator.CreateInstance(type)!, element, nowhere);
        Finish();
        return record;
    }

    /// <summary>
    /// Attributes come before child elements, so an element wins over an attribute for the same
    /// field. A struct arrives boxed and is filled inside its box, so the caller must store what is
    /// returned.
    /// </summary>
    public object Bind(object target, XElement element, Scope scope)
    {
        bound[target] = (element, scope.UsedAt);
        foreach (var attribute in element.Attributes().Where(attribute => attribute.Name != Problem.Stamp))
        {
            Try(element, attribute, () =>
            {
                var member = MemberOf(target, attribute.Name);
                var text = scope.ValueOf(attribute);

                // An empty value, as a parameter that was left out gives, leaves the field as it is.
                if (text != "" || member.Type == typeof(string))
                    member.Set(target, FromText(member.Type, text, scope));
            });
        }

        foreach (var child in element.Elements())
        {
            Try(child, null, () =>
            {
                // Such an item joins what the list already holds, whereas an element named as the
                // field itself replaces the whole list.
                if (ListFor(target, child.Name) is { } list)
                {
                    list.Add(FromElement(ElementTypeOf(list.GetType())!, null, child, scope));
                    return;
                }

                var member = MemberOf(target, child.Name);
                // Passing the current value lets a nested object be filled in place, so fields
                // that the element leaves out keep their values. For a struct, Get gives a boxed
                // copy, and Set is what writes it back.
                member.Set(target, FromElement(member.Type, member.Get(target), child, scope));
            });
        }

        return target;
    }

    /// <summary>The strict check of everything bound so far: missing values first, then each class's own rules.</summary>
    public void Finish()
    {
        if (isStrict)
        {
            // Blanking the message leaves file and line to compare: a problem at hut.xml:12 equals
            // Problem.At(element, "") for an element from that line. Elements that already failed
            // are thus spared follow-up complaints. The set is made before the checks start, so
            // what they report hides no other target.
            var faulty = problems.Select(problem => problem with { Message = "" }).ToHashSet();
            foreach (var (target, (element, usedAt)) in bound.Where(pair => !faulty.Contains(Problem.At(pair.Value.Element, ""))))
                Check(target, usedAt ?? element);
        }

        // Emptied even when not strict, so that the next Finish sees only what was bound after
        // this one.
        bound.Clear();
    }

    public object FromText(Type type, string text, Scope scope)
    {
        if (ElementTypeOf(type) is { } elementType)
        {
            // With a comma, a part may hold spaces: "big lamp, door" gives two parts. Empty parts
            // are dropped, so "a,,b" also gives two.
            var parts = text.Contains(',')
                ? text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                : Values.Words(text);
            return MakeList(type, elementType, parts.Select(part => FromText(elementType, part, scope)));
        }

        return type.IsAssignableTo(typeof(Asset)) ? Content.Require(type, text)
            : type.IsAssignableTo(typeof(SignalBase)) ? MakeSignal(type, text, scope)
            : IsReference(type) ? FindReference(type, text, scope)
            : Values.Parse(type, text);
    }

    /// <summary>
    /// A field typed as an interface takes the path of an object with a component that implements
    /// it.
    /// </summary>
    static bool IsReference(Type type) => type.IsAssignableTo(typeof(SceneThing)) || type.IsInterface;

    /// <summary>
    /// Knows arrays and exactly List&lt;T&gt;; null means that the type is read as a single value.
    /// </summary>
    static Type? ElementTypeOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0]
        : null;

    static Member MemberOf(object target, XName name)
    {
        // Members of base classes come first, so the last match is the one from the most derived
        // class. An exact spelling wins over one that differs in case.
        var members = Member.Of(target.GetType());
        return members.LastOrDefault(member => member.Name == name.LocalName)
            ?? members.LastOrDefault(member => member.Name.Equals(name.LocalName, StringComparison.OrdinalIgnoreCase))
            ?? throw new FormatException(
                $"{target.GetType().Name} has no field {name}; it has {string.Join(", ", members.Select(member => member.Name))}");
    }

    // An element named as one of a list, <clip> for "clips", needs no element for the list around it.
    static IList? ListFor(object target, XName name)
    {
        // A member with the element's own name, in whatever case, rules out the plural reading.
        // Arrays are left out because they cannot grow, and a list field that is null gives null
        // here, which sends the caller on to MemberOf.
        var members = Member.Of(target.GetType());
        return members.Any(member => member.Name.Equals(name.LocalName, StringComparison.OrdinalIgnoreCase)) ? null
            : members.LastOrDefault(member => member.Name == $"{name}s")?.Get(target) is IList { IsFixedSize: false } list ? list : null;
    }

    static object FindReference(Type type, string path, Scope scope)
    {
        var obj = scope.Resolve(path);
        return type == typeof(SceneObject) ? obj
            : obj.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new FormatException($"\"{path}\" has no {type.Name}");
    }

    static object MakeList(Type type, Type elementType, IEnumerable<object?> items)
    {
        // Running through the items first lets a bad one throw before a list is made. Array.Copy
        // then casts or unboxes them into a typed array, which the constructor of List<T> accepts.
        var all = items.ToArray();
        var array = Array.CreateInstance(elementType, all.Length);
        Array.Copy(all, array, all.Length);
        return type.IsArray ? array : Activator.CreateInstance(type, [(IEnumerable)array])!;
    }

    object MakeSignal(Type type, string calls, Scope scope)
    {
        var signal = (SignalBase)Activator.CreateInstance(type)!;
        // The split comes before the calls are parsed, so an argument cannot contain a semicolon.
        // "Hide; lamp:Show" gives two bindings, and one bad call fails the whole signal.
        signal.Bindings = [.. calls.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(call => Calls.Resolve(call, scope, this))];
        return signal;
    }

    object? FromElement(Type type, object? current, XElement element, Scope scope)
    {
        if (ElementTypeOf(type) is { } elementType)
        {
            List<object?> items = [];
            // Each item has its own Try, so a bad one is reported and left out: three children
            // with a faulty second give a list of two.
            foreach (var child in element.Elements())
                Try(child, null, () => items.Add(FromElement(ClassOf(elementType, child), null, child, scope)));
            return MakeList(type, elementType, items);
        }

        // A class that reads itself from a text may be written field by field as well.
        var isText = Values.IsPlain(type) && !(type.IsClass && type.GetConstructor([]) is not null && NamesFields(element));
        // A value attribute goes through the scope; the element's own text is used as written,
        // only trimmed.
        if (isText || IsReference(type) || type.IsAssignableTo(typeof(Asset)) || type.IsAssignableTo(typeof(SignalBase)))
            return FromText(type, element.Attribute("value") is { } value ? scope.ValueOf(value) : element.Value.Trim(), scope);

        // Activator gives null for a nullable type, and Bind needs a real object to fill.
        type = Nullable.GetUnderlyingType(type) ?? type;
        return current is not null || type.IsValueType || (!type.IsAbstract && type.GetConstructor([]) is not null)
            ? Bind(current ?? Activator.CreateInstance(type)!, element, scope)
            : throw new FormatException($"a {type.Name} cannot be written in content");
    }

    /// <summary>
    /// An element with nothing but a value attribute and the stamp counts as text; one with a
    /// further attribute, such as min="1", is read field by field.
    /// </summary>
    static bool NamesFields(XElement element) =>
        element.HasElements || element.Attributes().Any(attribute => attribute.Name.LocalName is not ("value" or Problem.Stamp));

    // In a list of records, a capitalised element picks a class derived from the list's own.
    static Type ClassOf(Type elementType, XElement element) => !char.IsUpper(element.Name.LocalName[0]) ? elementType
        : elementType.Assembly.GetTypes().FirstOrDefault(type => type.Name == element.Name.LocalName && type.IsAssignableTo(elementType))
          ?? throw new FormatException($"{element.Name} is no {elementType.Name}");

    // What is wrong with a part of a used template lies in how it is used: that template has been checked on its own.
    void Check(object target, XElement element)
    {
        // Missing values end the check here, so the rules below can rely on required fields being
        // set.
        var missing = Member.Of(target.GetType()).Where(member => member.IsRequired && member.Get(target) is null).ToList();
        if (missing.Count > 0)
        {
            Report(element, $"{target.GetType().Name} needs a value for {string.Join(", ", missing.Select(member => member.Name))}");
            return;
        }

        foreach (var field in target.GetType().GetFields())
        {
            var rules = field.GetCustomAttributes<FieldRuleAttribute>();
            foreach (var message in rules.SelectMany(rule => rule.Check(target, field.GetValue(target))))
                Report(element, $"{field.Name}: {message}");
        }

        if (target is IChecked withRules)
        {
            // The loop belongs inside the Try because an iterator runs its body only as the loop
            // draws from it. Messages reported before a failure stay.
            Try(element, null, () =>
            {
                foreach (var message in withRules.Check())
                    Report(element, message);
            });
        }
    }
}
