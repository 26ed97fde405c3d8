/*
 * Runs the show after a purchase that has already been booked: the list is held still, the coins
 * leave one after another, each sets off the card's effect on landing, and then the card opens its
 * promo. If the component is disabled midway, OnDisabled ends the flights, frees the list and
 * hides the coins.
 */
namespace Nookery.Game;

/// <summary>The coins that fly from the purse to the card of a room that has been bought, after which the room's promo opens.</summary>
public class VipCoinFlight : Component
{
    const float UnitsPerSecond = 20;

    public SceneObject[] fakeCoins;
    public SceneObject posCoinStart;
    public ScrollView scrollRect;
    public SceneObject? blockPanel;

    protected override void OnDisabled()
    {
        Tween.Kill(this);
        HoldList(false);
        foreach (var coin in fakeCoins)
            coin.SetActive(false);
    }

    public void FlyCoin(VipRoomCard card, Action? beforePromo = null) => Run(Fly(card, beforePromo));

    IEnumerator<Wait> Fly(VipRoomCard card, Action? beforePromo)
    {
        // The target is measured only once below, so the list must not scroll while coins are in
        // the air.
        HoldList(true);
        AudioManager.Instance.PlayOneShot("addcoin", 1, 1, 0);

        var end = card.btnPrice.Object.Position;
        // The speed is constant: 10 units take 0.5 seconds.
        var seconds = Vector3.Distance(posCoinStart.Position, end) / UnitsPerSecond;
        foreach (var coin in fakeCoins)
        {
            Tween.Kill(coin);
            coin.SetActive(true);
            coin.Position = posCoinStart.Position;
            coin.MoveTo(end, seconds).Eased(Ease.InOutQuad).WithId(this).Then(() =>
            {
                card.PlayFX();
                coin.SetActive(false);
            });
            yield return Wait.Seconds(0.025f);
        }

        // The waits count from the last coin's launch, not its landing. Together with the loop's
        // last pause they make 0.575 seconds, enough for a flight of up to 11.5 units.
        yield return Wait.Seconds(0.25f);
        beforePromo?.Invoke();

        yield return Wait.Seconds(0.3f);

        // The player may have gone into another room meanwhile.
        if (!GameManager.Instance.levelController.isLoad)
            card.ShowPopupMap();
        HoldList(false);
    }

    void HoldList(bool holds)
    {
        blockPanel?.SetActive(holds);
        scrollRect.Stop();
        scrollRect.vertical = !holds;
    }
}
