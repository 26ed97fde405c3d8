namespace Nookery.Game;

/// <summary>
/// One network's placements of one format, in the order in which they came. They are written as entries with "#" between them, each
/// "name;name,high index,id;id". A paged format has ";" between its pages and "|" between the ids of a page.
/// </summary>
public sealed class AdPlacements(AdFormat format)
{
    const int ShortestName = 3;
    const int ShortestIds = 6;
    const StringSplitOptions NoEmpty = StringSplitOptions.RemoveEmptyEntries;

    readonly AdFormatInfo info = AdFormatInfo.Of(format);
    readonly OrderedDictionary<string, AdPlacementBase> byName = [];

    public OrderedDictionary<string, AdPlacementBase>.ValueCollection All => byName.Values;

    /// <summary>The placement of exactly this name.</summary>
    public AdPlacementBase? this[string name] => byName.TryGetValue(name, out var found) ? found : null;

    /// <summary>The placement that serves a request for this name.</summary>
    public AdPlacementBase? Find(string name, bool is4Show = false)
    {
        if (format == AdFormat.OpenAd && name.StartsWith("full_"))
            name = name.Replace("full_", info.Prefix);
        else if (!name.StartsWith(info.Prefix))
            name = info.Prefix + name;

        var isSecond = info.IsPooled && name.StartsWith("full_2_");
        var found = this[name] ?? (isSecond ? this[AdsBase.PLFull2Default] : null) ?? this[info.DefaultPlacement];
        if (!is4Show || !info.IsPooled || found is { isloaded: true })
            return found;

        foreach (var other in All)
            found = other.isloaded ? other : found;
        return found;
    }

    /// <summary>Reads entries, each whole or not at all. One with a bad number is logged, and the rest go on.</summary>
    public void Add(string? text, bool isReplaceIds)
    {
        foreach (var (names, high, pages) in Entries(text))
        {
            if (!int.TryParse(high, out var highIndex))
            {
                Log.Info($"tesskit: ads {format} placement {string.Join(';', names)} skipped: \"{high}\" is no index");
                continue;
            }

            foreach (var placement in names.Select(Require))
            {
                for (var page = 1; page <= info.Pages; page++)
                {
                    var waterfall = placement.Page(page);
                    var ids = pages[Math.Min(page, pages.Length) - 1];
                    waterfall.idxHighPriority = highIndex;
                    if (isReplaceIds)
                        waterfall.Replace(ids);
                    else
                        waterfall.Append(ids);
                }
            }
        }
    }

    /// <summary>Gives the default placement these ids, with ";" between them, and no others.</summary>
    public AdPlacementBase SetDefault(string ids)
    {
        var placement = Require(info.DefaultPlacement);
        placement.adECPM.coppyIdSFrom(new());
        placement.adECPM.listFromDstring(ids, ';');
        return placement;
    }

    /// <summary>Makes a placement with the ids of another, or brings its ids up to date.</summary>
    public void Mirror(AdPlacementBase source, string name)
    {
        var mirror = Require(name).adECPM;
        mirror.Replace(source.adECPM.list.Select(item => item.adsId));
        mirror.idxHighPriority = source.adECPM.idxHighPriority;
    }

    /// <summary>True when the text names a placement or an id that is not here.</summary>
    public bool IsNews(string? text) => Entries(text).Any(entry => entry.Names.Any(name => this[name] is not { } known
        || entry.Pages.Take(info.Pages).Index().Any(page => !page.Item.All(known.Page(page.Index + 1).isContain))));

    AdPlacementBase Require(string name)
    {
        if (this[name] is { } known)
            return known;

        AdPlacementBase made = info.Shape == AdShape.FullScreen ? new AdPlacementFull()
            : info.IsNative ? new AdPlacementNative() : new AdPlacementBanner();
        made.placement = name;
        return byName[name] = made;
    }

    IEnumerable<(string[] Names, string High, string[][] Pages)> Entries(string? text)
    {
        foreach (var entry in (text ?? "").Split('#'))
        {
            if (entry.Split(',') is not [var names, var high, { Length: >= ShortestIds } ids])
                continue;

            string[][] pages = info.Pages == 1 ? [ids.Split(';')] : [.. ids.Split(';', NoEmpty).Select(page => page.Split('|'))];
            if (pages.Length > 0)
                yield return ([.. names.Split(';').Where(name => name.Length >= ShortestName)], high, pages);
        }
    }
}
