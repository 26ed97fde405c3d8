namespace Nookery.Game;

/// <summary>Sells a bundle under a large picture of its booster. It stays open past the package's end.</summary>
public sealed class UIBoosterPack : UINormalPackPopup
{
    public Image iconBooster;
    public BoosterIcon[] boosterIcons = [];

    protected override CountdownStyle TimeStyle => CountdownStyle.LooseHours;

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        var kind = packageInfo.GetBundleInfo(tier).rewards.FirstOrDefault()?.dataTypeResource.type;
        iconBooster.sprite = Array.Find(boosterIcons, icon => icon.boosterType == kind)?.sprite;
        iconBooster.Enabled = iconBooster.sprite is not null;
    }

    protected override void OnTimeUp() { }

    /// <summary>The picture of one kind of booster.</summary>
    public sealed class BoosterIcon
    {
        public RES_type boosterType;
        public Sprite sprite;
    }
}
