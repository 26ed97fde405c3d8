namespace Nookery.Game;

// What flies over the screen: the boosters chosen before the level, the streak's bonus, bought time and bought boosters.
public abstract partial class UIScreenGameplay
{
    const string BurstKey = "FX/PowerUp_Swap_Burst";

    public Image fadeObj;
    public Image iconFly;
    public Sprite iconAddTime;

    /// <summary>Each of these icons has a second child, its glow, which goes out when it lands.</summary>
    public CanvasRect iconTimeBuffer;

    public CanvasRect iconStarX2;
    public CanvasRect iconMagicWand;

    public Image starObj;
    public Image starRotate;

    /// <summary>The single star and the double one.</summary>
    public Sprite[] iconStars = [];

    public ParticleEmitter fx_x2Star;

    public Sprite[] iconStreakWins = [];
    public CanvasRect rectStreakWin;
    public Image iconStreakWin;
    public Text textTimeBouns;

    /// <summary>How long the first, second and third booster of a level's start wait for their turn.</summary>
    public float[] delayBoosters = [];

    // The id of every flight, so that none lands in the next level.
    readonly object effects = new();
    Tween? iconFlight;
    float timeDelayFade;

    /// <summary>The next place in <see cref="delayBoosters"/>.</summary>
    public int idxDelay { get; set; }

    protected override void OnFrame()
    {
        if (timeDelayFade <= 0)
            return;

        timeDelayFade -= Time.Delta;
        if (timeDelayFade <= 0 && fadeObj.Object.IsActive)
            SetActiveFade(false);
    }

    public static Vector2 CalculateBezierPoint(float t, Vector2 p0, Vector2 p1, Vector2 p2) =>
        Vector2.Lerp(Vector2.Lerp(p0, p1, t), Vector2.Lerp(p1, p2, t), t);

    /// <summary>The extra time chosen before the level. Its seconds count from the moment when the icon lands.</summary>
    public void AddTimeStartLV(float countTime)
    {
        var icon = iconTimeBuffer;
        var flight = Arrive(icon, dimSeconds: 1.3f, scale: 0.2f)
            .At(0, Curve(icon, new(350, -350), new(275, 150), new(150, 0), 0.75f))
            .At(0, icon.ScaleTo(0.6f, 0.75f).Eased(Ease.OutBack))
            .At(0.95f, icon.ScaleTo(0.45f, 0.35f))
            .At(0.95f, icon.MoveTo(timerObj.Object.Position, 0.35f).Eased(Ease.InQuad));

        flight.After(NextDelay()).WithId(effects).Then(() =>
        {
            icon.Object.Children[1].SetActive(false);
            LandOnTimer(countTime, turnsGreen: true).Then(() => icon.Object.SetActive(false));
        });
    }

    public void AddStarX2()
    {
        starHolder.SetActive(true);
        var icon = iconStarX2;
        var flight = Arrive(icon, dimSeconds: 1.5f, scale: 0.25f)
            .At(0, Curve(icon, new(-325, -375), new(-475, -40), new(-150, 100), 0.35f))
            .At(0, icon.ScaleTo(0.55f, 0.35f))
            .At(0.6f, icon.ScaleTo(0.4f, 0.75f).Eased(Ease.InQuart))
            .At(0.6f, starRotate.TurnBy(-360, 0.75f).Eased(Ease.InQuad))
            .At(0.6f, icon.MoveTo(starObj.Object.Position, 0.75f).Eased(Ease.InBack));

        flight.After(NextDelay()).WithId(effects).Then(() =>
        {
            PlaySound("BoosterTimeEnd");
            icon.Object.Children[1].SetActive(false);
            fx_x2Star.Object.SetActive(true);
            fx_x2Star.Restart();
            starObj.sprite = iconStars[1];
            Swell(starObj, 0.2f).WithId(effects).Then(() => icon.Object.SetActive(false));
        });
    }

    public void AddMagicWand()
    {
        var icon = iconMagicWand;
        icon.position = new(0, -180);
        var flight = Arrive(icon, dimSeconds: 3.3f, scale: 1)
            .Append(icon.SlideTo(new(0, 850), 0.4f))
            .Call(() =>
            {
                PlaySound("magic");
                PlaySound("magic-impact", delay: 1.25f);
                icon.Get<ClipPlayer>()?.Play();
            })
            .Wait(2.5f);

        // The wand is always the last of the three, so it takes no turn from another.
        flight.After(delayBoosters[Math.Min(idxDelay, delayBoosters.Length - 1)]).WithId(effects).Then(() => icon.Object.SetActive(false));
    }

    public void AddStreakWin(float timeBonus, int idx)
    {
        var icon = rectStreakWin;
        KeepDim(1.25f);
        iconStreakWin.sprite = iconStreakWins[Math.Clamp(idx, 0, iconStreakWins.Length - 1)];
        icon.position = Vector2.Zero;
        icon.Object.LocalScale = new(0.2f);
        icon.Object.SetActive(true);

        var flight = Tween.Sequence()
            .Append(icon.ScaleTo(0.65f, 0.4f))
            .Append(icon.ScaleTo(0.6f, 0.75f).Eased(Ease.InQuart))
            .Join(icon.MoveTo(timerObj.Object.Position, 0.75f).Eased(Ease.InBack));

        flight.WithId(effects).Then(() =>
        {
            SetTextTimeBouns(timeBonus);
            LandOnTimer(timeBonus, turnsGreen: false);
            icon.Object.SetActive(false);
        });
    }

    public void SetTextTimeBouns(float timeBonus)
    {
        var text = textTimeBouns;
        text.SetAmount(FormattableString.Invariant($"+ {timeBonus}s"));
        text.Rect.position = new(0, 75);
        text.Object.LocalScale = Vector3.One;
        text.Opacity = 1;
        text.Object.SetActive(true);

        Tween.Sequence()
            .Append(text.ScaleTo(1.5f, 0.25f))
            .Append(text.ScaleTo(1, 0.25f).Eased(Ease.InQuad))
            .Join(text.SlideYTo(200, 0.75f))
            .Join(text.FadeTo(0, 0.75f))
            .WithId(effects).Then(() => text.Object.SetActive(false));
    }

    /// <summary>Time taken after a time-out flies from <paramref name="posIcon"/> to the countdown and counts when it lands.</summary>
    public virtual void AddBuffTime(SceneObject posIcon, float timeBonus, Action? onLanded = null) =>
        FlyIcon(iconAddTime, posIcon, timerObj.Object, () =>
        {
            LandOnTimer(timeBonus, turnsGreen: true);
            onLanded?.Invoke();
        });

    /// <summary>Pops an icon up at a place.</summary>
    public void MoveBooster(SceneObject posIcon, Vector3 posStart)
    {
        (posIcon.Position, posIcon.LocalScale) = (posStart, new(0.2f));
        Tween.Sequence(posIcon).Append(posIcon.ScaleTo(1.5f, 0.8f)).Append(posIcon.ScaleTo(1, 0.25f)).Append(posIcon.ScaleTo(0.75f, 0.25f));
    }

    /// <summary>Dims the screen if any effect of the level's start has asked for it.</summary>
    public void CheckFade()
    {
        if (timeDelayFade > 0)
            SetActiveFade(true);
    }

    static Tween Curve(CanvasRect icon, Vector2 from, Vector2 towards, Vector2 to, float seconds)
    {
        icon.position = from;
        return Tween.Number(0, 1, seconds, share => icon.position = CalculateBezierPoint(share, from, towards, to));
    }

    static Sequence Swell(Component thing, float riseSeconds) =>
        Tween.Sequence().Append(thing.ScaleTo(1.5f, riseSeconds)).Append(thing.ScaleTo(1, 0.2f));

    float NextDelay() => delayBoosters[Math.Min(idxDelay++, delayBoosters.Length - 1)];

    void KeepDim(float seconds) => timeDelayFade = MathF.Max(timeDelayFade, seconds);

    /// <summary>The beginning that the three start boosters share: a flight whose first step shows the icon.</summary>
    Sequence Arrive(CanvasRect icon, float dimSeconds, float scale)
    {
        KeepDim(dimSeconds);
        PlaySound("BoosterTime");
        icon.Object.LocalScale = new(scale);
        icon.Object.Children[1].SetActive(true);
        return Tween.Sequence().Call(() => icon.Object.SetActive(true));
    }

    void FlyIcon(Sprite? sprite, SceneObject from, SceneObject to, Action onLanding)
    {
        // There is one icon. What it still carries is delivered before it sets off again.
        iconFlight?.Kill(complete: true);

        iconFly.sprite = sprite;
        iconFly.Object.LocalScale = Vector3.One;
        iconFly.Object.Position = from.Position;
        iconFly.Object.SetActive(true);

        iconFlight = Tween.Sequence()
            .Append(iconFly.ScaleTo(1.5f, 0.1f).Eased(Ease.Linear))
            .Append(iconFly.ScaleTo(1, 0.125f).Eased(Ease.Linear))
            .Append(iconFly.ScaleTo(0.75f, 0.7f).Eased(Ease.Linear))
            .At(0, iconFly.MoveTo(to.Position, 1.15f).Eased(Ease.InBack))
            .WithId(effects).Then(() =>
            {
                iconFly.Object.SetActive(false);
                onLanding();
            });
    }

    Tween LandOnTimer(float seconds, bool turnsGreen)
    {
        PlaySound("bufftime");
        if (Content.Load<Template>(BurstKey)?.Spawn(timerObj.Object) is { } burst)
        {
            burst.LocalScale *= 60;
            burst.Destroy(afterSeconds: 3);
        }

        // Adding time ends the warning, which whitens the text: so the green comes after it.
        Levels.AddTimeToCurrentLevel(seconds);
        if (turnsGreen)
            timeTxt.color = new(0, 1, 0);

        return Swell(timerObj, 0.15f).Call(() => timeTxt.color = Color.White).WithId(effects);
    }

    void SetActiveFade(bool state)
    {
        fadeObj.KillTweens();
        if (!state)
        {
            fadeObj.FadeTo(0, 0.5f).WithId(effects).Then(() => fadeObj.Object.SetActive(false));
            return;
        }

        fadeObj.color = Color.Clear;
        fadeObj.Object.SetActive(true);
        fadeObj.FadeTo(0.5f, 0.75f).WithId(effects);
    }

    void ResetEffects()
    {
        timeDelayFade = 0;
        foreach (var part in (Component[])[fadeObj, iconFly, iconStarX2, iconMagicWand, iconTimeBuffer, rectStreakWin, textTimeBouns])
            part.Object.SetActive(false);

        fx_x2Star.Object.SetActive(false);
        starObj.sprite = iconStars[0];
        starObj.Object.LocalScale = timerObj.Object.LocalScale = Vector3.One;
    }
}
