/*
 * Grows the text in half a second, holds it for one, shrinks it in 0.3 seconds, then switches its
 * own object off and calls back.
 */
namespace Nookery.Game;

/// <summary>The "+N" that pops up for seconds that were won.</summary>
public sealed class VisualBonusTimeLevel : Component
{
    public SceneObject obj;
    public Text txtBonusTime;

    /// <summary>
    /// The sequence carries this component as its id, so disabling it midway stops the pop-up too.
    /// </summary>
    protected override void OnDisabled() => Tween.Kill(this);

    public void SetBonusTime(int bonusTime, Action? onDone = null)
    {
        Object.SetActive(true);
        obj.SetActive(true);
        obj.LocalScale = Vector3.Zero;
        txtBonusTime.text = $"+{bonusTime}";

        Tween.Sequence()
            .Append(obj.ScaleTo(1, 0.5f).Eased(Ease.OutBack))
            .Wait(1)
            .Append(obj.ScaleTo(0, 0.3f).Eased(Ease.InBack))
            .WithId(this)
            .Then(() =>
            {
                Object.SetActive(false);
                onDone?.Invoke();
            });
    }
}
