namespace Nookery.Game;

/// <summary>Keeps ironSource's id in the mediation. It is never enabled and serves nothing.</summary>
public sealed class AdsIron() : AdsBase(AdNetwork.Iron)
{
    const float InitSeconds = 30;
    const float AllowedInitSeconds = 0.5f;
    const float BannerSeconds = 0.25f;

    static bool isCallInit;

    public override string getname() => "iron";

    /// <summary>Notes that a start was asked for; there is nothing to start.</summary>
    public void checkInit()
    {
        Log.Info("tesskit: ads iron checkInit isCallInit=" + isCallInit);
        isCallInit = true;
    }

    public Routine WaitInit() => CallAfter(InitSeconds, checkInit);

    public Routine Wait4AllowInit() => CallAfter(AllowedInitSeconds, checkInit);

    /// <summary>Gives a destroyed banner a moment to go before the next is loaded, which fails like every load here.</summary>
    public IEnumerator<Wait> waitLoadBannerWhenDestroy(string placement, AdCallBack? cb)
    {
        if (getPlBanner(placement, 0) is not { } banner)
            yield break;

        banner.cbLoad = cb;
        if (banner.isLoading)
            yield break;

        banner.isLoading = true;
        yield return Wait.Seconds(BannerSeconds);
        banner.isLoading = false;
        banner.setSetPlacementLoad(placement);
        banner.AnswerLoad(isOk: false);
    }
}

/// <summary>Keeps TopOn's id in the mediation. It is never enabled and serves nothing.</summary>
public sealed class AdsToponMe() : AdsBase(AdNetwork.TopOn)
{
    public override string getname() => "topon";
}
