namespace Nookery.Game;

/// <summary>Waters a planted field.</summary>
public sealed class WaterBucket : FarmTool
{
    /// <summary>Its picture while it is carried, and while it rests.</summary>
    public SpriteRenderer normalSprite, placeSprite;

    public ParticleEmitter fx_Water;

    /// <summary>From the field's mark to where it pours.</summary>
    public Vector3 pourOffset = new(-4, 7.5f, 0);

    protected override FarmField.FarmState Serves => FarmField.FarmState.Clove;

    protected override SceneObject MarkOf(FarmField field) => field.blobSprite.Object;

    protected override bool IsOver(FarmField field) => field.IsWaterBucketOnSize();

    protected override void ShowCarried(bool isCarried) => (normalSprite.Enabled, placeSprite.Enabled) = (isCarried, !isCarried);

    protected override Sequence Work(FarmField field, Sequence steps) => steps
        .Append(FlyTo(field, pourOffset))
        .Call(fx_Water.Restart).Call(field.Watering).Call(SoundSoon)
        .Append(Object.RotateTo(Tipped, 2.2f).Eased(Ease.OutQuart))
        .Call(fx_Water.Stop)
        .Append(Object.RotateTo(0, 0.4f).Eased(Ease.OutSine));
}
