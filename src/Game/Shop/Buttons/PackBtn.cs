namespace Nookery.Game;

/// <summary>The home screen's button of one promo pack. It shows while that is active, with the time that is left.</summary>
public sealed class PackBtn : Component
{
    public PackType type;
    public Button btn;
    public Text? txtTime;
    public Text? txtTitle;

    DB_Pack? data;
    Countdown? countdown;

    /// <summary>Handed in by whoever places the button; without it the button hides.</summary>
    public AbsIAPManager? iapManager { get; set; }

    protected override void OnCreated() => btn.onClick.Add(OnClickPromo);

    protected override void OnFixedStep()
    {
        if (txtTime is null || iapManager is null || data is not { timeActive: > 0 })
            return;

        var left = BasePack.TimeLeft(iapManager, data);
        (countdown ??= new(txtTime, CountdownStyle.Card)).Show(left);
        if (left <= TimeSpan.Zero)
            Object.SetActive(false);
    }

    public void Init()
    {
        data = iapManager?.GetPromoData(type);
        Object.SetActive(data is not null && iapManager!.IsActive(data));
        txtTitle?.SetKey(data?.name ?? "");
        txtTime?.Object.SetActive(data?.timeActive > 0);
    }

    public void OnClickPromo() => iapManager?.ShowPopupPromo(type, IAP_ShowPosition.home_popup, isWait: false);
}
