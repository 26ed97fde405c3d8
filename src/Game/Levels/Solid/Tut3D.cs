namespace Nookery.Game;

/// <summary>Teaches turning, once for each install: a hand drags across the screen and the room follows it.</summary>
public sealed class Tut3D : Phase
{
    public const string ShownPref = "is_show_tut_3d";

    public Skeleton hand;

    /// <summary>The ends of the hand's way, in the world. It goes to the end first.</summary>
    public Vector3 startPos, endPos;

    public override void Declare(Needs needs)
    {
        needs.Figure(hand);
        needs.That(startPos != endPos, "startPos and endPos must differ");
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        hand.Object.LocalPosition = Vector3.Zero;
    }

    public override void Begin()
    {
        base.Begin();
        if (Prefs.GetInt(ShownPref) == 1)
        {
            this.Later(0.1f, OnWin);
            return;
        }

        hand.Object.SetActive(true);
        this.Later(1.5f, () => Drag(endPos, 50, 1, () => Drag(startPos, -40, 2, () => Drag(Vector3.Zero, 0, 1, OnWin))));
    }

    public override void OnWin()
    {
        Log.Info("Check Win");
        base.OnWin();
        Prefs.SetInt(ShownPref, 1);
        hand.Object.SetActive(false);
    }

    void Drag(Vector3 to, float degrees, float seconds, Action then)
    {
        level.baseObj?.RotateLocalTo(new Vector3(0, degrees, 0), seconds);
        hand.Object.MoveTo(to, seconds).Then(then);
    }
}
