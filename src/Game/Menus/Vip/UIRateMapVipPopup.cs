/*
 * Takes a star rating for one VIP room. The popup is shown and then given its room by SetIdMapVip,
 * which fills in the picture and logs the showing. Each star button passes its number to
 * SetRateValue, which only keeps the value and redraws the stars. Nothing is stored until OnRate
 * saves the kept value under the room's id, logs it and closes the popup.
 */
namespace Nookery.Game;

/// <summary>Asks how the player liked a VIP room that has just been finished.</summary>
public class UIRateMapVipPopup : PopupUI
{
    const string Position = "ingame_popup";

    public Button btnClose;
    public Button btnRate;
    public Button[] btnStars;

    /// <summary>The filled star on each of the buttons.</summary>
    public SceneObject[] images;

    public Image iconMapVip;

    int rateValue;
    int idMapVip;
    string mapName = "";

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, Dismiss);
        Bind(btnRate, OnRate);
        foreach (var (i, star) in btnStars.Index())
            star.onClick.Add(() => SetRateValue(i + 1));
    }

    public void SetIdMapVip(int idMapVip)
    {
        this.idMapVip = idMapVip;
        // An id without a configured room leaves the picture empty and logs an empty name.
        var room = DataManager.Instance.GetVipConfigById(idMapVip);
        iconMapVip.sprite = room?.promoImage;
        mapName = room?.name ?? "";
        LogEventVelmora.LogVipRatingShow(Position, mapName);
    }

    void SetRateValue(int value)
    {
        rateValue = value;
        // A value of 3 lights images 0, 1 and 2 and turns the others off.
        for (var i = 0; i < images.Length; i++)
            images[i].SetActive(i < value);
    }

    void OnRate()
    {
        DataManager.Instance.SetRateStarMapVip(idMapVip, rateValue);
        LogEventVelmora.LogVipRatingClick(Position, mapName, rateValue);
        Dismiss();
    }
}
