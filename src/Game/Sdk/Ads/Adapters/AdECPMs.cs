namespace Nookery.Game;

/// <summary>A waterfall: the ad-unit ids of a placement, from the one that pays best down.</summary>
public sealed class AdECPMs
{
    /// <summary>Anything shorter is not taken for an id.</summary>
    public const int ShortestId = 4;

    /// <summary>The last index of the high-priority head; -1 for none.</summary>
    public int idxHighPriority = -1;

    /// <summary>Where the walk stands.</summary>
    public int idxCurrEcpm;

    public readonly List<AdECPMItem> list = [];

    /// <summary>A walk down this waterfall has begun and has neither found an ad nor given up.</summary>
    public bool IsWalking { get; set; }

    public int InFlight => list.Count(static item => item.isLoading);

    public int FirstLoaded => list.FindIndex(static item => item.isLoaded);

    public AdECPMItem? Find(string? id)
    {
        foreach (var item in list)
        {
            if (item.adsId == id)
                return item;
        }

        return null;
    }

    public bool isContain(string? src) => Find(src) is not null;

    public bool isContainAdId(string? adid) => isContain(adid);

    public void setTimeLoadFail(string idloadFail) => Find(idloadFail)?.tLoad = GameHelper.CurrentTimeMilisReal();

    /// <summary>Appends the ids of the text that are not here yet.</summary>
    public void listFromDstring(string secmps, char csplit) => Append(secmps.Split(csplit));

    /// <summary>Takes the other's ids and indices, without what is known of their ads.</summary>
    public void coppyIdSFrom(AdECPMs other)
    {
        (idxHighPriority, idxCurrEcpm) = (other.idxHighPriority, other.idxCurrEcpm);
        list.Clear();
        Append(other.list.Select(item => item.adsId));
    }

    public void Append(IEnumerable<string> ids)
    {
        foreach (var id in ids)
        {
            if (id.Length >= ShortestId && !isContain(id))
                list.Add(new(id));
        }
    }

    /// <summary>Puts these ids first. The others follow, so that an ad which one of them still holds can be used.</summary>
    public void Replace(IEnumerable<string> ids)
    {
        var former = list.ToArray();
        list.Clear();
        idxCurrEcpm = 0;
        Append(ids);

        foreach (var old in former)
        {
            if (Find(old.adsId) is not { } item)
            {
                list.Add(old);
                continue;
            }

            item.coppyFrom(old);

            // Its answer is still to come.
            item.isLoading = old.isLoading;
        }
    }
}
