namespace Nookery.Game;

/// <summary>The spray can of the hunt. It sprays for as long as it is held.</summary>
public sealed class FryingSpray : BaseDrag
{
    const float PixelsBeyondScreen = 200;

    public SceneObject spark;

    /// <summary>What the cockroaches flee from.</summary>
    public SceneObject sprayCenter;

    Vector3 startPos;

    public CockroachPhase cockroachPhase { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        startPos = Object.Position;
        spark.SetActive(false);
    }

    public void Arm() => col2D?.Enabled = !IsBeingDragged;

    public override void BeginDrag()
    {
        base.BeginDrag();
        TakePose(isHeld: true);
        spark.SetActive(true);
        TaskTouch.FeelPick();
        if (!cockroachPhase.IsOnTutorial)
            cockroachPhase.level.StartTimer();
    }

    public override void EndDrag()
    {
        base.EndDrag();
        Lie();
        spark.SetActive(false);
    }

    /// <summary>Leaves the player's hand and hops off the right edge.</summary>
    public void EndKillPhase()
    {
        IsBeingDragged = false;
        spark.SetActive(false);
        col2D?.Enabled = false;

        var edge = TaskTouch.View.ScreenToWorld(new Vector2(Screen.Width + PixelsBeyondScreen, 0));
        Object.KillTweens();
        Object.RotateTo(0, 0.3f);

        // Switched off, because a player who has zoomed in could pan to where it lands.
        Object.JumpTo(Object.Position with { X = edge.X }, height: 5, seconds: 1).Eased(Ease.InBack).Then(() => Object.SetActive(false));
    }

    public Tween ReturnStart()
    {
        Object.KillTweens();
        Object.SetActive(true);
        (Object.Position, Object.LocalScale, Object.Rotation) = (startPos, startScale, Quaternion.Identity);
        content!.color = Color.White.WithAlpha(0);
        return content.FadeTo(1, seconds: 1);
    }
}
