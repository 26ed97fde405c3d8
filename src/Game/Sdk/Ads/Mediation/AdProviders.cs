namespace Nookery.Game;

/// <summary>One network of audio ads or of billboards.</summary>
public abstract class AdProvider : Component
{
    /// <summary>Its number in a rotation.</summary>
    public abstract int Kind { get; }

    public virtual void onAwake() { }

    public virtual void onStart() { }

    /// <summary>The consent form was shown or skipped.</summary>
    public virtual void onShowCmpNative() { }

    /// <summary>The player has answered it. The answer is never logged.</summary>
    public virtual void onCMPOK(string iABTCv2String) { }
}

/// <summary>A manager of such networks: it starts them, tells them of consent, and asks them in the rotation that a pref gives.</summary>
public abstract class AdProviders<TSelf, TProvider>(string switchKey, string rotationKey) : Singleton<TSelf>
    where TSelf : Component
    where TProvider : AdProvider
{
    public List<TProvider> listAdRes = [];

    int idxShow;

    /// <summary>The kinds in the order of their turns. One that is named twice has two.</summary>
    public List<int> ListTypeAdUse { get; } = [];

    protected bool IsSwitchedOn => Prefs.GetFlag(switchKey, otherwise: true) && !AdsHelper.Instance.IsDisabled;

    protected override void OnCreated()
    {
        if (Current != this)
        {
            Object.Destroy();
            return;
        }

        listAdRes.ForEach(provider => provider.onAwake());
        GameAdsHelperBridge.CBRequestGDPR += onShowCmp;
    }

    protected override void OnStarted()
    {
        ReadRotation(Prefs.GetString(rotationKey, "0,1,0"));
        listAdRes.ForEach(provider => provider.onStart());
    }

    protected override void OnDestroyed() => GameAdsHelperBridge.CBRequestGDPR -= onShowCmp;

    public void onShowCmp(int state, string des)
    {
        if (state == 0)
        {
            listAdRes.ForEach(provider => provider.onShowCmpNative());
        }
        else if (state == 1 && des.Length > 5)
        {
            Prefs.SetString("mem_iab_tcv2", des);
            listAdRes.ForEach(provider => provider.onCMPOK(des));
        }
    }

    protected TProvider? ProviderOf(int kind) => listAdRes.Find(provider => provider.Kind == kind);

    /// <summary>A text without entries gives every provider one turn.</summary>
    protected void ReadRotation(string text)
    {
        ListTypeAdUse.Clear();
        if (IsSwitchedOn)
        {
            ListTypeAdUse.AddRange(text.Trim(',') == ""
                ? listAdRes.Select(provider => provider.Kind)
                : StepShow.Numbers(text).Where(kind => ProviderOf(kind) is not null));
        }
    }

    /// <summary>At most once round. The next round begins after the last provider that was taken.</summary>
    protected IEnumerable<TProvider> TakeTurns()
    {
        for (var left = IsSwitchedOn ? ListTypeAdUse.Count : 0; left > 0; left--)
        {
            var index = idxShow < ListTypeAdUse.Count ? idxShow : 0;
            idxShow = index + 1;
            yield return ProviderOf(ListTypeAdUse[index])!;
        }
    }
}
