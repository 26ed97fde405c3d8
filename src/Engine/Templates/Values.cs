/*
 * Turns the text of an attribute into a value of a type known only at run time. Parse looks
 * through a nullable type to the one beneath and picks the reader: text as it is, enumeration
 * names, numbers, a type's own static Parse, or a shape made from a list of numbers. Words and
 * Numbers do the splitting beneath these, and IsPlain tells beforehand whether a type can be
 * written this way. Nothing is kept between calls.
 */
using System.Globalization;
using System.Reflection;

namespace Nookery.Engine;

/// <summary>
/// How plain values are written in content. Every failure is a <see cref="FormatException"/> that says what was expected.
/// </summary>
public static class Values
{
    /// <summary>
    /// Unboxing also serves a nullable T: Parse&lt;int?&gt;("3") gets a boxed int and returns it as
    /// int?.
    /// </summary>
    public static T Parse<T>(string text) => (T)Parse(typeof(T), text);

    /// <summary>True for numbers, flags, texts, names of an enumeration, vectors, boxes and any type with a static Parse(string).</summary>
    public static bool IsPlain(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Numbers and flags need no test of their own, since they have a static Parse(string).
        return type == typeof(string) || type.IsEnum || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) ||
            type == typeof(Rect) || type == typeof(Bounds) || ParserOf(type) is not null;
    }

    public static object Parse(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // The order matters: bool and float are primitive too and need their stricter rules first,
        // and primitives come before ParserOf because their own Parse(string) would follow the
        // machine's culture.
        return type == typeof(string) ? text
            : type.IsEnum ? ParseEnum(type, text)
            : type == typeof(bool) ? text is "true" or "false" ? text == "true" : throw Expected("true or false")
            : type == typeof(float) ? Numbers(text) is [var number] ? number : throw Expected("one number")
            : type.IsPrimitive ? ParseNumber(type, text)
            : ParserOf(type) is { } parser ? parser.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!
            : ParseShape(type, Numbers(text));
    }

    /// <summary>Numbers with spaces between them.</summary>
    public static float[] Numbers(string text) => Array.ConvertAll(Words(text), word =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw Expected($"a number in place of \"{word}\""));

    /// <summary>
    /// A null separator splits at any white space, and empty pieces are dropped: " 1  2 " gives two
    /// words, a blank text none.
    /// </summary>
    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static FormatException Expected(string what) => new($"expected {what}");

    /// <summary>
    /// Only a Parse declared on the type itself is found, not one of its base class.
    /// </summary>
    static MethodInfo? ParserOf(Type type) => type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]);

    static object ParseNumber(Type type, string text)
    {
        try
        {
            // Text that does not fit, such as "300" for a byte or "1.5" for an int, ends in the
            // same message.
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw Expected(type == typeof(double) ? "a number" : "a whole number");
        }
    }

    static object ParseEnum(Type type, string text)
    {
        var words = Words(text);
        var names = Enum.GetNames(type);
        // Words are checked against the names first because Enum.Parse would also accept a number
        // such as "7".
        var isKnown = words.All(word => names.Contains(word, StringComparer.OrdinalIgnoreCase));
        if (!isKnown || words.Length == 0 || (words.Length > 1 && !type.IsDefined(typeof(FlagsAttribute))))
            throw Expected($"one of {string.Join(", ", names)}");
        // Flags are written with spaces but Enum.Parse wants commas. Case is ignored only when
        // some word has no exact match, so names that differ only in case stay apart.
        return Enum.Parse(type, string.Join(',', words), ignoreCase: !words.All(names.Contains));
    }

    /// <summary>
    /// A single number fills all parts of a vector: "3" as a Vector2 gives (3, 3). "1 2" as a
    /// Vector3 gives (1, 2, 0), and six numbers for a Bounds are three of centre, then three of
    /// size.
    /// </summary>
    static object ParseShape(Type type, float[] n) => (type.Name, n.Length) switch
    {
        (nameof(Vector2), 1 or 2) => new Vector2(n[0], n[^1]),
        (nameof(Vector2), _) => throw Expected("x y"),
        (nameof(Vector3), 1) => new Vector3(n[0]),
        (nameof(Vector3), 2 or 3) => new Vector3(n[0], n[1], n.ElementAtOrDefault(2)),
        (nameof(Vector3), _) => throw Expected("x y or x y z"),
        (nameof(Vector4), 1) => new Vector4(n[0]),
        (nameof(Vector4), 4) => new Vector4(n),
        (nameof(Vector4), _) => throw Expected("one number or four"),
        (nameof(Rect), 4) => new Rect(n[0], n[1], n[2], n[3]),
        (nameof(Rect), _) => throw Expected("x y width height"),
        (nameof(Bounds), 4) => new Bounds(new(n[0], n[1], 0), new(n[2], n[3], 0)),
        (nameof(Bounds), 6) => new Bounds(new(n), new(n.AsSpan(3))),
        (nameof(Bounds), _) => throw Expected("a centre and a size: four numbers or six"),
        _ => throw new FormatException($"a {type.Name} cannot be written as an attribute"),
    };
}
