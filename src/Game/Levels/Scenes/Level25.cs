namespace Nookery.Game;

/// <summary>A mushroom grows in ever heavier rain, until its front fades and shows the house in it.</summary>
public sealed class Level25 : Phase
{
    const string Growing = "0_BG";
    const float RainSeconds = 4;

    public Skeleton mushroom;

    /// <summary>The object of the <see cref="HomeDecor25"/> that follows, with the inside of the house.</summary>
    public SceneObject homeDecor;

    public SpriteRenderer fadeSprite;
    public ParticleEmitter rain;
    public Sound rainSFX;

    public override void Declare(Needs needs)
    {
        needs.Figure(mushroom).Clips(Growing);
        needs.That(needs.All<HomeDecor25>().Any(home => home.Object == homeDecor), "homeDecor must be the object of a HomeDecor25");
        needs.That(needs.All<Level>().All(room => room.viewZoom.Count > 2), "the phase moves the camera on, and needs stops=\"2\"");
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        mushroom.Play(Growing, mix: 0);
        AudioManager.Instance.PlayOneShot(rainSFX, volume: 0.8f);
    }

    public override void Begin()
    {
        base.Begin();
        this.Later(0.5f, () =>
        {
            rain.stretch = new(0.08f, 1);
            rain.StretchTo(new(0.3f, 2), RainSeconds);
            this.Later(RainSeconds, ShowHouse);
        });
    }

    public override void OnWin()
    {
        level.ForceNextCamPos();
        base.OnWin();
    }

    void ShowHouse()
    {
        homeDecor.SetActive(true);
        fadeSprite.Object.SetActive(true);
        fadeSprite.FadeTo(0, seconds: 0.5f).Then(OnWin);
    }
}
