/*
 * Supplies what FarmTool needs to serve fields in the Small state: the mark to aim at, the test
 * for letting go, the carried look and the work itself. FarmTool runs the steps from Work and then
 * brings the bag home.
 */
namespace Nookery.Game;

/// <summary>The bag that is shaken three times over a watered field.</summary>
public sealed class Fertilizer : FarmTool
{
    const int CarriedOrder = 200, Shakes = 3;
    /// <summary>
    /// One shake tips and rights the bag, about 0.37 seconds each way, so three shakes take 2.2
    /// seconds.
    /// </summary>
    const float HalfShakeSeconds = 1.1f / Shakes;

    /// <summary>Hidden while it is carried.</summary>
    public SceneObject? shadow;

    public ParticleEmitter fx_fan;

    /// <summary>From the field's mark to where it is shaken.</summary>
    public Vector3 spreadOffset = new(-3, 10, 0);

    public int restingOrder = -9;

    protected override FarmField.FarmState Serves => FarmField.FarmState.Small;

    protected override SceneObject MarkOf(FarmField field) => field.fertilizerSprite.Object;

    protected override bool IsOver(FarmField field) => field.IsFertilizerOnSize();

    protected override void ShowCarried(bool isCarried)
    {
        shadow?.SetActive(!isCarried);
        content?.SetSorting(isCarried ? SortingLayer.UI : SortingLayer.Default, isCarried ? CarriedOrder : restingOrder);
    }

    protected override Sequence Work(FarmField field, Sequence steps)
    {
        // The field is told on arrival, not after the shaking; it turns Done a second later, while
        // the bag is still moving.
        steps.Append(FlyTo(field, spreadOffset)).Call(fx_fan.Restart).Call(field.Fertilizing);
        for (var shake = 0; shake < Shakes; shake++)
        {
            steps.Call(SoundSoon)
                .Append(Object.RotateTo(Tipped, HalfShakeSeconds).Eased(Ease.OutCubic))
                .Append(Object.RotateTo(0, HalfShakeSeconds).Eased(Ease.InCubic));
        }

        return steps;
    }
}
