namespace Nookery.Game.Tests;

/// <summary>Stands in for the mediator: the first ad that is asked for shows, and the test gives its reports by hand.</summary>
sealed class ShownAds : AdsHelper
{
    public AdCallBack? Report { get; private set; }

    public static ShownAds PlugIn() => (ShownAds)(Instance = new SceneObject("ads").Add<ShownAds>());

    public override int showGift(string placement, int lv, bool isShowWait, AdCallBack? cb, bool isAllowShow2 = false) =>
        Begin(cb) ? Shown : NoAd;

    public override bool showFull(string placement, int level, int countLose, int typeShowImg, int typeShowOnPlaying, bool isWaitAd,
        bool ischecknumover, AdCallBack? cb, bool isCheckDeltaTime = true, bool isAllowShow2 = true) => Begin(cb);

    bool Begin(AdCallBack? cb) => (Report ??= cb) == cb;
}
