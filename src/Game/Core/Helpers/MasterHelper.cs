/*
 * Wraps small conversions and tests, and keeps lists of scene copies in step with a count. The
 * InitListObj that takes a count does the list work; the overload for a sequence passes on only
 * its length, and InitListObjTween calls that overload before it returns a sequence. The three
 * rounding methods differ just in the function they give to AtDigits, and ValidateName rests on
 * the pattern of NameShape.
 */
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Nookery.Game.master;

/// <summary>The framework's helpers for layers, JSON, enumerations, rounding, lists of copies and names.</summary>
public static partial class MasterHelper
{
    /// <summary>
    /// The layer is a bit's position: layer 3 is in mask 8, since 8 &gt;&gt; 3 is 1.
    /// </summary>
    public static bool HasLayer(int layer, int mask) => (mask >> layer & 1) != 0;

    public static bool HasLayer(Layer toCheck, Layer all) => all.HasFlag(toCheck);

    /// <summary>
    /// Every bit must be present: 6 in 14 is true, 6 in 4 is false.
    /// </summary>
    public static bool HasLayerValue(int toCheck, int all) => (all & toCheck) == toCheck;

    public static string JsonSerializeObject<T>(T value) => Json.Write(value);

    /// <summary>Silent: a text that does not parse gives the empty value.</summary>
    public static T? JsonDeserialize<T>(string? text)
    {
        try
        {
            return Json.Read<T>(text ?? "");
        }
        catch (JsonException)
        {
            return default;
        }
    }

    public static T CovertToEnum<T>(int number) where T : struct, Enum => (T)Enum.ToObject(typeof(T), number);

    /// <summary>
    /// A number without a member prints as itself and gives the fallback: for StatePLay, 2 prints
    /// NextPlay but 7 prints 7.
    /// </summary>
    public static T CovertToEnum<T>(int number, T fallback) where T : struct, Enum =>
        CovertToEnum<T>(number) is var value && $"{value}" != $"{number}" ? value : fallback;

    public static T CovertToEnum<T>(string? name, T fallback = default) where T : struct, Enum =>
        Enum.TryParse<T>(name, out var value) ? value : fallback;

    public static float Round(float value, int digits) => AtDigits(MathF.Round, value, digits);

    public static float Floor(float value, int digits) => AtDigits(MathF.Floor, value, digits);

    public static float Ceil(float value, int digits) => AtDigits(MathF.Ceiling, value, digits);

    /// <summary>Makes a list of copies show so many entries. New copies start switched off: the callback shows and fills each.</summary>
    public static void InitListObj<T>(int count, T template, List<T>? copies, SceneObject holder,
        Action<T, int>? onSetup) where T : Component
    {
        copies ??= [];
        template.Object.SetActive(false);
        for (var i = 0; i < count; i++)
        {
            if (i == copies.Count)
                copies.Add(template.Object.Copy(holder).Get<T>()!);
            onSetup?.Invoke(copies[i], i);
        }

        // Spares are hidden rather than destroyed, so a later, larger count takes them up again.
        foreach (var spare in copies.Skip(count))
            spare.Object.SetActive(false);
    }

    public static void InitListObj<TData, T>(IEnumerable<TData>? data, T template, List<T>? copies, SceneObject holder,
        Action<T, int>? onSetup)
        where T : Component => InitListObj(data?.Count() ?? 0, template, copies, holder, onSetup);

    /// <summary>The same, with an empty sequence for the caller to fill.</summary>
    public static Sequence InitListObjTween<TData, T>(IEnumerable<TData>? data, T template, List<T>? copies, SceneObject holder,
        Action<T, int>? onSetup) where T : Component
    {
        InitListObj(data, template, copies, holder, onSetup);
        return Tween.Sequence();
    }

    /// <summary>
    /// The list pattern turns away null, an empty text and a leading space before the regex runs.
    /// </summary>
    public static bool ValidateName(string? text) => text is [not ' ', ..] && NameShape().IsMatch(text);

    public static List<Type> GetAllTypesThatImplement<T>() =>
        [.. typeof(MasterHelper).Assembly.GetTypes().Where(type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(T)))];

    /// <summary>
    /// Floor(2.37, 1) goes to 23.7, then 23, then 2.3.
    /// </summary>
    static float AtDigits(Func<float, float> toWhole, float value, int digits) =>
        toWhole(value * MathF.Pow(10, digits)) / MathF.Pow(10, digits);

    [GeneratedRegex(@"^[\p{L}\p{M}\p{N}' \.\-]+\z")]
    private static partial Regex NameShape();
}
