namespace Nookery.Game;

/// <summary>Flies a star or a cup from a placement to its counter on the in-level screen, and counts it there when it lands.</summary>
public class StarSpawner : Component
{
    const string Icon = "StarFly";

    public CanvasRect destinationStar;
    public CanvasRect destinationCup;
    public Text starText;
    public Text cupText;

    /// <summary>The star, then the cup.</summary>
    public Sprite[] iconSpr = [];

    int currentStar;

    public void Init()
    {
        // Icons of the last level that are still in the air land first, so that they do not count in this one.
        Tween.Kill(this, complete: true);
        currentStar = 0;
    }

    /// <summary>One icon flies whatever the amount. <paramref name="start"/> is a point in the canvas's world.</summary>
    public void SpawnStar(Vector3 start, int amount, bool isCup)
    {
        if (amount < 1 || Pool.Named("FX") is not { } pool)
            return;

        var icon = pool.Take(Icon, start, parent: UIManager.Instance.screenHolder)!;
        icon.Get<StarFlyFX>()?.ChangeSprite(iconSpr[isCup ? 1 : 0]);
        var end = (isCup ? destinationCup : destinationStar).Object.Position;
        icon.Position = start = start.WithZ(end.Z);

        var middle = (start + end) / 2 + Vector3.UnitX * Dice.Range(-0.4f, 0.4f);
        icon.FollowPath([middle, end], 0.5f, curved: true).Eased(Ease.OutCubic).WithId(this).Then(() =>
        {
            currentStar += amount;
            (isCup ? cupText : starText).text = $"{currentStar}";
            pool.GiveBack(icon);
        });
    }
}
