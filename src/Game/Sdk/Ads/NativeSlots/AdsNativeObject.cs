namespace Nookery.Game;

/// <summary>The view of a native slot: a picture, an icon, a few words and a button.</summary>
public sealed class AdsNativeObject : Component
{
    public Image contentImg;
    public Image? iconImg;
    public Text headlineTxt;
    public Text bodyTxt;
    public Text? callActionTxt;

    PromoGameOb? tessraPromo;
    bool isEnableClick = true;

    /// <summary>0 for a network's ad, which is clicked by its collider; 1 for a promoted game, which is clicked by the button.</summary>
    public int adType { get; private set; }

    protected override void OnCreated() => Get<Button>()?.onClick.Add(onclickGamePromo);

    protected override void OnStarted()
    {
        if (Object.Rect is { } rect)
            Get<SolidBox>()?.size = rect.Extent.WithZ(0.1f);
    }

    public bool isActiveIcon() => iconImg?.Object.IsActive == true;

    public void setEnableClick(bool isEnable)
    {
        isEnableClick = isEnable;
        Get<SolidBox>()?.Enabled = isEnable && adType == 0;
        Get<Button>()?.Enabled = isEnable && adType == 1;
    }

    public void switchAdType(int type)
    {
        adType = type;
        setEnableClick(isEnableClick);
    }

    public void pushPromoToNative(PromoGameOb game, Texture? ttIcon, Texture ttContent)
    {
        tessraPromo = game;
        iconImg?.sprite = ImageLoader.CreateSprite(ttIcon) ?? iconImg.sprite;
        contentImg.sprite = ImageLoader.CreateSprite(ttContent);
        (headlineTxt.text, bodyTxt.text) = (game.name, game.des);
        callActionTxt?.text = "INSTALL";
        Object.SetActive(true);
    }

    public void onclickGamePromo()
    {
        if (tessraPromo is null)
            return;

        FIRhelper.Instance.onclickNativePromo(tessraPromo);
        SDKManager.Instance.onClickAd();
    }
}
