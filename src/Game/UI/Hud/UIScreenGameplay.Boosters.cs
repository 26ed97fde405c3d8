/*
 * Runs the hint, compass and freeze buttons of the level screen. InitializeBoosters, called from
 * Initialize, binds each button to its click handler, price and cooldown, and ResetBoosters closes
 * them again whenever the screen becomes active. FollowPhase sets homeDecor, the running phase
 * that the handlers act on. A handler returns whether the press took effect, and a use is recorded
 * and spent through CountUse. The frost and the compass ring are also shown and cleared here.
 */
namespace Nookery.Game;

// The three booster buttons: what each does, when it is open, and when it is taught.
public abstract partial class UIScreenGameplay
{
    const float CooldownSeconds = 1.5f;
    const float FreezeSeconds = 20;
    const int HintedSlots = 3;

    public ItemHintBtn btnHint;
    public ItemHintBtn btnFrozen;
    public ItemHintBtn btnCompass;

    public SceneObject freezeObj;
    public SceneObject freezeBG;
    public ParticleEmitter freezeTrail;

    public Image compassCover;
    public ParticleEmitter compassParticle;
    public CanvasRect circle;

    /// <summary>The boosters wait for the first item.</summary>
    public bool close { get; private set; }

    /// <summary>
    /// Built on first use and then kept, so a button field reassigned later would not show up here.
    /// </summary>
    ItemHintBtn[] Boosters => field ??= [btnHint, btnCompass, btnFrozen];

    /// <summary>The boosters are closed until the first item is out. Freezing stays closed where no clock runs down.</summary>
    public void CloseBoosterPauseTime(bool state)
    {
        // An unchanged state is skipped, so a hint or compass button closed on its own stays that
        // way until the shared state really changes.
        if (state == close)
            return;

        close = state;
        btnHint.SetClose(state);
        btnCompass.SetClose(state);
        btnFrozen.SetClose(state || IsVipRoom);
    }

    /// <summary>
    /// Leaves the shared close flag alone; SetUp passes that flag in to bring the hint button back
    /// in line.
    /// </summary>
    public void CloseBoosterHint(bool state) => btnHint.SetClose(state);

    public void CloseBoosterCompass(bool state) => btnCompass.SetClose(state);

    public void UpdateCheckBooster()
    {
        foreach (var button in Boosters)
            button.UpdateCount(IsUnlocked(button.res_Type));
    }

    public void SetActiveBosster(bool state)
    {
        foreach (var button in Boosters)
            button.Object.SetActive(state);
    }

    /// <summary>A booster that was bought or given flies from <paramref name="posIcon"/> to its button.</summary>
    public void UpdateCountBosster(RES_type resType, SceneObject posIcon)
    {
        // A resource without a button here is ignored: no icon flies.
        if (Array.Find(Boosters, each => each.res_Type == resType) is not { } button)
            return;

        // The count and the lock are read on landing, not at take-off, so the button changes only
        // when the icon reaches it.
        FlyIcon(DataManager.Instance.GetInfoResource(resType).icon, posIcon, button.Object, () =>
        {
            button.PlayVfxBling();
            button.UpdateCount(IsUnlocked(resType));
        });
    }

    /// <summary>Points at a booster on the level that unlocks it, until the player has used one.</summary>
    public void ShowTutBooster(RES_type res_Type)
    {
        var (button, used, lastStep) = res_Type switch
        {
            RES_type.HINT => (btnHint, TutorialCtrl.TutorialHint, 1),
            RES_type.FREEZE_TIME => (btnFrozen, TutorialCtrl.TutorialFreezeTime, 2),
            RES_type.COMPASS => (btnCompass, TutorialCtrl.TutorialCompass, 3),
            _ => (null, 0, 0),
        };

        // A click handler sets its tutorial value to 1 even when the press achieves nothing, so
        // one press is enough to end the pointing.
        if (button is null || used != 0 || DataManager.curLevel != UnlockLevelOf(res_Type))
            return;

        // Later boosters tolerate later steps: at step 3 the compass can still be taught, but the
        // hint (1) and the freeze (2) cannot.
        if (TutorialCtrl.TutorialBoosterStep <= lastStep && GameRes.getRes(res_Type) > 0)
            button.TutBooster(0.15f);
    }

    /// <summary>Takes the frost away, and with <paramref name="setFreeze"/> lets the countdown go on.</summary>
    public void DeactiveFreeze(bool setFreeze)
    {
        // A trail still in flight would show the frost again on landing, after it was cleared
        // here.
        freezeTrail.KillTweens();
        freezeTrail.Stop();
        freezeObj.SetActive(false);
        freezeBG.SetActive(false);
        if (setFreeze)
            Levels.currentLevel.OrNull()?.SetFREEZE_TIME(false);
    }

    public void OnMagnetButtonClicked() => homeDecor.OrNull()?.Magnet();

    /// <summary>Dims the room and rings a point of it.</summary>
    public void EnableCompass(Vector3 pos, float size)
    {
        // Clears the tweens of an earlier call, which would otherwise compete with the new ones
        // for the ring's scale and rotation.
        DisableCompass();
        compassParticle.Object.Position = circle.Object.Position = OverRoomPoint(pos);
        compassParticle.Play();
        compassCover.Object.SetActive(true);
        circle.Object.SetActive(true);

        // The given size is only where the ring starts; it goes to 0.7 in 0.2 seconds and then
        // moves between that and 0.8.
        circle.Object.LocalScale = new(size);
        circle.ScaleTo(0.7f, 0.2f).Then(() => circle.ScaleTo(0.8f, 0.7f).Swing());
        circle.TurnBy(360, 10).Eased(Ease.Linear).Repeat();
    }

    public void DisableCompass()
    {
        circle.Object.KillTweens();
        circle.Object.SetActive(false);
        compassCover.Object.SetActive(false);
        compassParticle.Stop();
    }

    static int UnlockLevelOf(RES_type kind) => kind switch
    {
        RES_type.HINT => ConfigManager.Instance.GetLevelUnlockHint(),
        RES_type.COMPASS => ConfigManager.Instance.GetLevelUnlockCompass(),
        _ => ConfigManager.Instance.GetLevelUnlockFreeze(),
    };

    /// <summary>
    /// Passing the unlock level is needed, not just reaching it: with an unlock level of 5, level 5
    /// opens the button only if the player holds one or has a gift of it, while level 6 always
    /// does. The final comparison applies to the result of the whole switch.
    /// </summary>
    static bool IsUnlocked(RES_type kind) => DataManager.Level > UnlockLevelOf(kind) || GameRes.getRes(kind) > 0 || kind switch
    {
        RES_type.HINT => DataManager.giftHint,
        RES_type.COMPASS => DataManager.giftCompass,
        _ => DataManager.giftFreezeTime,
    } > 0;

    void InitializeBoosters()
    {
        Bind(btnHint, OnHintButtonClicked, RES_type.HINT, ConfigManager.Instance.GetPriceHint(), CooldownSeconds);
        Bind(btnCompass, OnCompassButtonClicked, RES_type.COMPASS, ConfigManager.Instance.GetPriceCompass(), CooldownSeconds);

        // A freeze lasts exactly as long as its button cools down.
        Bind(btnFrozen, OnFrozenButtonClicked, RES_type.FREEZE_TIME, ConfigManager.Instance.GetPriceFrozen(), FreezeSeconds,
            () => DeactiveFreeze(true));

        void Bind(ItemHintBtn button, Func<bool> action, RES_type kind, int price, float cooldown, Action? afterCooldown = null)
        {
            button.Initialize(this, action, kind, IsUnlocked(kind), price, cooldown, afterCooldown);
            button.lockText.SetKey("level_x", UnlockLevelOf(kind));
        }
    }

    void CheckHintInfinity()
    {
        // Outside test type 2 the button's infinity flag is left untouched; within it, each reset
        // sets the flag anew from the level list.
        if (ABTestConfig.Config_AbTestHint() is { type: 2 } test)
            btnHint.infinity = test.levelCFHint.Contains(DataManager.Level);
    }

    void ResetBoosters()
    {
        CheckHintInfinity();
        DeactiveFreeze(false);
        DisableCompass();
        // Forces a difference, since CloseBoosterPauseTime(true) would return early if the last
        // level ended with the boosters closed, and the freeze button would miss the check for a
        // VIP room.
        close = false;
        CloseBoosterPauseTime(true);
        UpdateCheckBooster();
        SetActiveBosster(IsEventLevel || DataManager.curLevel >= 2);
    }

    void FollowPhase(HomeDecorBase? phase)
    {
        // Unsubscribes from the old phase before it is replaced, so it can no longer shake the
        // button. A null phase only detaches.
        homeDecor?.ActionShakeBooster -= btnCompass.SetShake;
        homeDecor = phase;
        homeDecor?.ActionShakeBooster += btnCompass.SetShake;
        // A shake begun by the old phase would get no stop signal from it any more.
        btnCompass.SetShake(false);
    }

    bool OnHintButtonClicked()
    {
        TutorialCtrl.TutorialHint = 1;
        // Without a phase GetHint is not called, and when it returns false nothing is spent
        // either.
        return CountUse(btnHint, acted: homeDecor.Exists() && homeDecor.GetHint(HintedSlots));
    }

    // It may have to release an item first, and the room may be left before that is placed.
    bool OnCompassButtonClicked()
    {
        TutorialCtrl.TutorialCompass = 1;
        // The use is counted in the callback, separately from the returned value, so a hint that
        // never gets that far costs nothing.
        return homeDecor.Exists() && homeDecor.Hint(() => CountUse(btnCompass, acted: true));
    }

    bool OnFrozenButtonClicked()
    {
        TutorialCtrl.TutorialFreezeTime = 1;
        if (!homeDecor.Exists())
            return false;

        homeDecor.FrozenTime();
        freezeTrail.Object.Position = btnFrozen.Object.Position;
        freezeTrail.Restart();
        // Only the look waits for the trail: the freeze has already begun and the use is counted
        // at once, so cutting the flight short changes neither.
        freezeTrail.MoveTo(timeTxt.Object.Position, 0.5f).Eased(Ease.Linear).WithId(effects).Then(() =>
        {
            PlaySound("freeze_explosion");
            freezeTrail.Stop();
            freezeObj.SetActive(true);
            freezeBG.SetActive(true);
        });
        return CountUse(btnFrozen, acted: true);
    }

    static bool CountUse(ItemHintBtn button, bool acted)
    {
        if (!acted)
            return false;

        Levels.AddBoosterUse(button.GetNameBooster());
        button.Spend();
        return true;
    }
}
