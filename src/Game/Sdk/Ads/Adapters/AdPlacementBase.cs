namespace Nookery.Game;

/// <summary>One named place of one network and format, with its waterfall and the state of its load.</summary>
public abstract class AdPlacementBase
{
    static long maxid;

    public readonly long idPl = maxid = Math.Max(GameHelper.CurrentTimeMilisReal(), maxid + 1);

    /// <summary>Its own name, which the plugin hands back.</summary>
    public string placement = "";

    public bool isLoading;
    public bool isloaded;

    /// <summary>How often the last id has failed in this walk.</summary>
    public int countLoad;

    public bool isAdHigh;

    /// <summary>It has given up its ad once for newly configured ids.</summary>
    public bool isCheckNewIds;

    public bool isHandleClick;
    public readonly AdECPMs adECPM = new();

    /// <summary>The waterfall of the second page.</summary>
    public AdECPMs? adECPM2;

    public AdCallBack? cbLoad;

    /// <summary>The name that the load was asked for under; a default placement serves many.</summary>
    public string loadPl { get; private set; } = "";

    public string showPl { get; private set; } = "";

    public int count4LoadAll => adECPM.InFlight;
    public int count4LoadAll2 => adECPM2?.InFlight ?? 0;

    /// <summary>The ids of both pages that hold an ad.</summary>
    public int LoadedAds => adECPM.list.Count(static item => item.isLoaded) + (adECPM2?.list.Count(static item => item.isLoaded) ?? 0);

    public AdECPMs Page(int adPos) => adPos == 1 ? adECPM : adECPM2 ??= new();

    public void setSetPlacementLoad(string pl) => loadPl = pl;

    public void setSetPlacementShow(string pl) => showPl = pl;

    public bool containAdsId(string? idAd) => adECPM.isContain(idAd);

    /// <summary>The page that holds the id; the second one wins.</summary>
    public int getPosdAd(string? adId) => adECPM2?.isContain(adId) == true ? 2 : 1;

    public bool isHighAdLoaded() => adECPM.list is [{ isLoaded: true }, ..];

    public void setObjectAd4Id(string? idloaded, object? adOb) => adECPM.Find(idloaded)?.adObject = adOb;

    public void setStateAd4Id(string? idAd, bool isloading, bool isloaded, string nameNet, double? revenue = null)
    {
        if (adECPM.Find(idAd) is { } item)
            (item.isLoading, item.isLoaded, item.adnetname, item.revenue) = (isloading, isloaded, nameNet, revenue ?? item.revenue);
    }

    public void setStatusLoad(string adid, bool loaded) => setStatusLoad(1, adid, loaded);

    public void setStatusLoad(int adpos, string adid, bool loaded)
    {
        if (Page(adpos).Find(adid) is { } item)
            (item.isLoading, item.isLoaded) = (false, loaded);
    }

    public void ForgetAds()
    {
        isloaded = isAdHigh = false;
        adECPM.list.ForEach(item => item.isLoaded = false);
        adECPM2?.list.ForEach(item => item.isLoaded = false);
    }

    /// <summary>Takes the other's name and ids.</summary>
    public virtual void coppyFrom(AdPlacementBase other)
    {
        placement = other.placement;
        adECPM.coppyIdSFrom(other.adECPM);
    }

    /// <summary>Gives whoever waits for the load its one answer.</summary>
    public void AnswerLoad(bool isOk)
    {
        (var waiting, cbLoad) = (cbLoad, null);
        waiting?.Invoke(isOk ? AD_State.AD_LOAD_OK : AD_State.AD_LOAD_FAIL);
    }
}
