namespace Nookery.Game;

/// <summary>Plays a level by tapping each phase's own box, which gives items only where a room has made it appear.</summary>
public class GameTestPro : Component
{
    public float timeScale = 1;

    public Sequence TestDrag() => Play<HomeDecorController>(firstWait: 1);

    public Sequence TestDrag3D() => Play<HomeDecor3DPhase>(firstWait: 0.3f);

    Sequence Play<T>(float firstWait) where T : HomeDecorBase
    {
        var steps = Tween.Sequence();
        if (GameManager.Current?.levelController.currentLevel.OrNull() is { } level)
        {
            Time.Scale = timeScale;
            steps.Wait(firstWait).EndsWith(level.Object);
            foreach (var phase in level.phases.Where(static phase => !phase.IsWin).TakeWhile(static phase => phase is T).Cast<T>())
            {
                // The tap that opens a solid box gives no item.
                for (var tap = phase.box is Box3D { isOpenBox: false } ? -1 : 0; tap < phase.items.Count; tap++)
                    steps.Call(() => phase.box.TapOn()).Wait(0.75f).Call(() => AutoHand.CarryAll(phase)).Wait(AutoHand.DragSeconds);
                steps.Wait(1);
            }
        }

        steps.WithId(this);
        return steps;
    }
}
