namespace Nookery.Game;

/// <summary>The café shows through the side of its cup, and the coffee is poured.</summary>
public sealed class Level31 : Phase
{
    const string Resting = "2_idle";
    const float PouringSeconds = 1.333f;

    public SpriteRenderer fadeSprite;

    /// <summary>Its own first clip is the pouring, which starts when it is shown.</summary>
    public Skeleton cup;

    public Sound Pouring_Coffee;

    public override void Declare(Needs needs) => needs.Figure(cup).Clips(cup.clip, Resting);

    public override void Begin()
    {
        base.Begin();
        AudioManager.Instance.PlayOneShot(Pouring_Coffee);
        fadeSprite.Object.SetActive(true);
        fadeSprite.FadeTo(1, seconds: 0.5f).Then(Pour);
        this.Later(2, OnWin);
    }

    public override void OnWin()
    {
        base.OnWin();
        fadeSprite.sortingLayer = cup.sortingLayer = SortingLayer.Default;
    }

    void Pour()
    {
        cup.Object.SetActive(true);
        this.Later(PouringSeconds, () => cup.Play(Resting, loop: true));
    }
}
