/*
 * Shows or hides a package's button and counts its time down. Initialize has to run first, since
 * CheckActive does nothing before it. ShowButton then calls CheckActive, which stores the expiry
 * that OnFrame reads each frame to update the text or hide the button.
 */
namespace Nookery.Game;

/// <summary>The home screen's button of one package. It shows while that is active, with the time that is left.</summary>
public class UIMenuPackButton : Component
{
    public EPackName packType;
    public Text? timeText;

    /// <summary>Comes and goes with the button.</summary>
    public SceneObject? root;

    public Button button;

    Countdown? countdown;
    DateTime? expiry;

    protected bool initialized { get; private set; }

    static IAPManager Packs => IAPManager.Instance;

    protected override void OnFrame()
    {
        if (timeText is null || expiry is not { } end)
            return;

        if (end > ShopTime.Now)
            (countdown ??= new(timeText, CountdownStyle.Button)).Show(end - ShopTime.Now);
        else
            SetActiveObj(false);
    }

    public virtual void Initialize()
    {
        // A second call must not add the handler again, or one tap would open the pack twice.
        if (!initialized)
            button.onClick.Add(ShowPack);
        initialized = true;
    }

    public void ShowButton()
    {
        CheckActive();
        UpdateUI();
    }

    public virtual void CheckActive()
    {
        if (!initialized)
            return;

        var info = Packs.GetIAPPackageInfo(packType);
        expiry = info.HasLimitTime() ? info.GetTimeExpire(Packs.GetPackageData(packType).activeTime) : null;
        if (expiry is null)
            timeText?.SetKey(info.packName);
        // A null expiry compares as false, so a package without a time limit stays visible while
        // on offer.
        SetActiveObj(IsActive() && !(expiry <= ShopTime.Now));
    }

    public virtual bool IsActive() => Packs.IsOnOffer(packType);

    public virtual void UpdateUI() { }

    public void SetActiveObj(bool isActive)
    {
        root?.SetActive(isActive);
        Object.SetActive(isActive);
    }

    /// <summary>
    /// The button may be gone by the time the popup closes, hence the check before it refreshes
    /// itself.
    /// </summary>
    public void ShowPack() =>
        UIPackPopup.Open(Packs.GetIAPPackageInfo(packType), Showing.OnRequest, onClose: () => this.OrNull()?.ShowButton());
}
