namespace Nookery.Game.Tests;

/// <summary>Does exactly what a task's pointing hand shows, which proves that hand right as well.</summary>
sealed class GuideHand : RoomHand<TaskGuide>
{
    /// <summary>With a real finger. It rests at the end, so that a tool that lags behind arrives.</summary>
    public static void Do(GameRun game, TaskMove move, bool letsGo = true)
    {
        game.Host.Press(OnScreen(move.From));
        if (!move.IsTap)
        {
            game.Host.MoveTo(OnScreen(move.To), frames: 12);
            game.Run(0.2f);
        }

        if (letsGo)
            game.Host.Release();
    }

    public static Vector2 OnScreen(Vector3 point) => CamCtrl.Instance.mainCamera.WorldToScreen(point).XY();

    protected override void Play(GameRun game, TaskGuide guide)
    {
        for (var moves = 0; moves < 8 && guide.IsDue && guide.task?.NextMove is { } move; moves++)
        {
            Do(game, move);
            game.Run(0.1f);
        }
    }
}
