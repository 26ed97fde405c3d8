/*
 * Turns the short text and JSON formats of the rules into the record's lists and fields, and turns
 * some of them back into text. Order texts may first be rewritten for the region and logged, and
 * then go to a StepShow, which replaces only the lists that the text names. Lists of ids,
 * conditions and special windows pass through Refill, which swaps the contents and keeps the list
 * object. An empty order or id text changes nothing.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Nookery.Game;

// The small text formats of the record, and their parsed forms.
public sealed partial class ObjectAdsCf
{
    // The fields of one condition already have ";" between them.
    const char ConditionSeparator = '|';

    /// <summary>
    /// The region's rewrite runs inside the logging, so the log shows the order that is really
    /// used.
    /// </summary>
    public void parSerStepBN(string? text) => BannerOrder.parSerStep(Logged(ForThisRegion(text)));

    /// <summary>
    /// To spare memory, any order that is given shrinks to network 10 alone. That text has no "re"
    /// part, so retries read earlier stay, and the region's rewrite passes it by because it does
    /// not begin with "cir:8".
    /// </summary>
    public void parSerStepFull(string? text) => FullOrder.parSerStep(
        Logged(ForThisRegion(AutoPerformanceOptimizer.SparesMemory && !string.IsNullOrEmpty(text) ? "cir:10" : text)));

    public void parSerStepFull2(string? text) => Full2Order.parSerStep(Logged(text));

    public void parSerStepGift(string? text) => GiftOrder.parSerStep(Logged(ForThisRegion(text)));

    public void parSerStepNative(string? text) => ReadIds(text, nativeStepShow);

    public void parSerExcluseFull(string? text) => ReadIds(Logged(text), fullExcluseShowRunning);

    /// <summary>Reads rules such as "1,10,2;11,50,3".</summary>
    public void parserIntervalnumoverShow(string text, bool isFull)
    {
        var rules = isFull ? fullListIntervalShow : clListIntervalShow;
        rules.Clear();
        foreach (var piece in text.Split(';'))
        {
            var rule = new IntervalLevelShowfull();
            rule.fromStringData(piece);
            // A gap of 0 is a valid rule; a negative one drops the piece.
            if (rule.deltal4Show >= 0)
                rules.Add(rule);
        }
    }

    public static string listIntervaltoString(List<IntervalLevelShowfull> list) =>
        string.Join(';', list.Select(rule => $"{rule.startlevel},{rule.endLevel},{rule.deltal4Show}"));

    /// <summary>Takes the six numbers up to the first that cannot be read.</summary>
    public void parserFullRw(string text)
    {
        // Fewer than six pieces leave all the fields as they were, and pieces after the sixth are
        // ignored.
        if (text.Split(',') is not { Length: >= 6 } pieces)
            return;

        ConfigJson.Try("logic_fullrw", () =>
        {
            fullRwType = Number(0);
            fullRwNumSession = Number(1);
            fullRwNumTotal = Number(2);
            fullRwTimeStart = Number(3);
            fullRwTimeSession = Number(4);
            fullRwDeltatime = Number(5);
        });

        int Number(int index) => int.Parse(pieces[index], System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <summary>Fills the list from the configuration's form, unless that is empty, and answers with the last that holds.</summary>
    public static AdsConditions? parserAdsConditions(JsonElement rules, List<AdsConditions> list, int value) =>
        rules.Members() is { Count: > 0 } entries
            ? Fill(list, entries.SelectMany(entry => AdsConditions.Read(entry.Name, entry.Value)), value)
            : null;

    /// <summary>The same from the stored form.</summary>
    public static AdsConditions? parserAdsConditions(string text, List<AdsConditions> list, int value) =>
        Fill(list, text.Split(ConditionSeparator).Where(piece => piece.Length >= 4).Select(piece =>
        {
            var condition = new AdsConditions();
            condition.fromStringData(piece);
            return condition;
        }), value);

    public static string listAdsConditionsToString(List<AdsConditions> list) =>
        string.Join(ConditionSeparator, list.Select(condition => condition.toString()));

    public void parSerSpecial(JsonElement rules)
    {
        // Rules without members empty the list but keep the type.
        var isGiven = rules.Members().Count > 0;
        var type = isGiven ? rules.Member("type")?.AsInt() ?? 0 : specialType;
        // The windows are read before the type is set, so a rule that throws leaves both the old
        // list and the old type.
        Refill(listSpecialShow, (isGiven ? rules.Member("data")?.Items() ?? [] : []).Select(rule => new SpecialConditionShow(rule)));

        specialType = type;
        // Written from the parsed windows as a JSON array, the form that parSerSpecialStep reads.
        // With no windows the former text stays.
        if (listSpecialShow.Count > 0)
            specialData = $"[{string.Join(',', listSpecialShow.Select(rule => rule.toJsonOb()))}]";
    }

    public void parSerSpecialStep(string? text)
    {
        if (text is not { Length: > 3 })
            return;

        // Cleared outside the guarded call, so a text that cannot be parsed leaves no windows
        // instead of the old ones.
        listSpecialShow.Clear();
        ConfigJson.Try("cf_special_data", () =>
            Refill(listSpecialShow, ConfigJson.Parse(text).Items().Select(rule => new SpecialConditionShow(rule))));
    }

    /// <summary>
    /// The compiler fills in the calling method's name, so call this directly from the parser that
    /// the log should name.
    /// </summary>
    static string? Logged(string? text, [CallerMemberName] string parser = "")
    {
        if (!string.IsNullOrEmpty(text))
            DebugSystem.Log($"tesskit: {parser}={text}");
        return text;
    }

    static void ReadIds(string? text, List<int> ids)
    {
        if (!string.IsNullOrEmpty(text))
            Refill(ids, StepShow.Numbers(text));
    }

    static AdsConditions? Fill(List<AdsConditions> list, IEnumerable<AdsConditions> conditions, int value)
    {
        Refill(list, conditions);
        // The list is filled whatever the value; a value below 1 only skips the search. Where
        // conditions overlap, the last one wins here, while getConditionsImpact takes the first.
        return value >= 1 ? list.FindLast(condition => condition.Holds(value)) : null;
    }

    // Read whole first: the source may throw half-way, or be the list itself.
    static void Refill<T>(List<T> list, IEnumerable<T> source)
    {
        T[] items = [.. source];
        list.Clear();
        list.AddRange(items);
    }

    // Players whom one network has brought see that network first, and the regional one later.
    string? ForThisRegion(string? text)
    {
        if (countrycode != "ru" || text?.StartsWith("cir:8", StringComparison.Ordinal) != true || AdsHelper.Instance.statusLogicIron != 1)
            return text;

        text = text.Replace("cir:8", "cir:3");
        // The 8 goes to the end of the whole text, and so into whichever list is written last:
        // "cir:8,0" becomes "cir:3,0,8", but "cir:8,0#re:10" becomes "cir:3,0#re:10,8".
        return text.Contains('8') ? text : text + ",8";
    }
}
