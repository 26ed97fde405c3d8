namespace Nookery.Game;

/// <summary>The cover over the home screen, on which the rollers of a win are shown before they fly to the ladder's bar.</summary>
public sealed class RollerArrival : Component
{
    const float CoverOpacity = 0.75f;

    public Image fadeObj;
    public SceneObject blockObj;
    public CanvasRect rollerPlus;
    public Text txtRollerPlus;
    public SceneObject iconRoller1;
    public SceneObject vfxShine;
    public ParticleEmitter vfxStar;
    public SceneObject bonusRoller;
    public Text txtBonusRoller;

    static AudioManager Sounds => AudioManager.Instance;

    /// <summary>Keeps all touches from the home screen, in the dark or unseen.</summary>
    public void Cover(bool isDark)
    {
        blockObj.SetActive(true);
        fadeObj.Object.SetActive(true);
        fadeObj.Opacity = isDark ? CoverOpacity : 0;
    }

    public void Lift()
    {
        Tween.Kill(this);
        foreach (var part in (SceneObject[])[blockObj, fadeObj.Object, rollerPlus.Object, bonusRoller])
            part.SetActive(false);
    }

    /// <summary>The bonus before the last win is multiplied up to what that win paid, and flies to <paramref name="iconRoller"/>.</summary>
    public IEnumerator<Wait> Present(int before, int paid, SceneObject iconRoller, ParticleEmitter landing)
    {
        (txtRollerPlus.text, txtBonusRoller.text) = ($"+{before}", $"X{paid}");
        yield return Wait.Seconds(1.25f);

        (rollerPlus.position, iconRoller1.LocalScale) = (new(0, -600), new(2));
        vfxShine.SetActive(true);
        rollerPlus.Object.SetActive(true);
        Sounds.PlayOneShot("rereceivebox", 1);
        yield return Wait.Seconds(0.35f);

        bonusRoller.SetActive(true);
        yield return Wait.Seconds(0.3f);

        Sounds.PlayOneShot("correct", 1);
        yield return Wait.Seconds(0.05f);

        vfxStar.Restart();
        txtRollerPlus.text = $"+{paid}";
        bonusRoller.SetActive(false);
        vfxShine.SetActive(false);
        Sounds.PlayOneShot("bling1", 1);
        fadeObj.FadeTo(0, 0.5f).WithId(this);
        iconRoller1.ScaleTo(1, 0.5f).After(0.35f).WithId(this).Then(landing.Restart);
        rollerPlus.MoveTo(iconRoller.Position, 0.5f).After(0.35f).Eased(Ease.InBack).WithId(this).Then(() => Land(iconRoller));
        yield return Wait.Seconds(1.25f);
    }

    void Land(SceneObject iconRoller)
    {
        rollerPlus.Object.SetActive(false);
        Sounds.PlayOneShot("Pick", 1);
        iconRoller.PunchScale(0.2f, 0.5f, 10, 0.5f).Eased(Ease.Linear);
    }
}
