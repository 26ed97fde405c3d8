/*
 * Makes screens take turns: showing one hides the current one and takes its place in
 * ScreenManager.currentScreen. Hide turns control off at once and puts the screen away in its
 * callback; OnShowFinish turns control on again. SingletonScreen adds static access to one
 * instance.
 */
namespace Nookery.Game;

/// <summary>A screen of the <see cref="ScreenManager"/>. One that is switched on shows itself.</summary>
public abstract class BaseScreen : StackedView
{
    const float SettleSeconds = 0.1f;

    bool wasEverShown;

    public override void SetupUI()
    {
        base.SetupUI();
        if (!wasEverShown)
            Show();
    }

    public void Show(Action? showCompletedCallback = null, Action? hideCompletedCallback = null)
    {
        if (isShowed)
            return;

        Log.Info("tesskit: screen show " + Name);
        // Set before SetActive, so a SetupUI that runs on activation does not call Show again.
        wasEverShown = true;
        BeginShow(showCompletedCallback, hideCompletedCallback);
        Object.SetActive(true);

        var manager = ScreenManager.Instance;
        // The old screen hides before the assignment below: its callback clears currentScreen if
        // that still points to it, which must not wipe the new screen.
        if (manager.currentScreen != this)
            manager.currentScreen.OrNull()?.Hide();
        manager.currentScreen = this;
        manager.TakeFromCache(this);

        var seconds = Play(showAnimationClip);
        // A clip of 0.5 seconds finishes at 0.6; without a clip no settling time is added.
        After(seconds > 0 ? seconds + SettleSeconds : 0, OnShowFinish);
    }

    public void GotoForeground()
    {
        Log.Info("tesskit: screen GotoForeground " + Name);
        // Without a clip, OnShowFinish is not called here.
        if (Play(showAnimationClip) is > 0 and var seconds)
            After(seconds, OnShowFinish);
    }

    public override void OnShowFinish()
    {
        onEnableControl();
        base.OnShowFinish();
    }

    public override void Hide()
    {
        Log.Info("tesskit: screen hide " + Name);
        onDisableControl();
        BeginHide(() =>
        {
            // The next screen has usually taken over by the time that the clip ends.
            var manager = ScreenManager.Instance;
            if (manager.currentScreen == this)
                manager.currentScreen = null;
            manager.PutAway(this);
        });
    }

    public virtual void onEnableControl() => Log.Info("tesskit: onEnableControl of " + Name);

    public virtual void onDisableControl() => Log.Info("tesskit: onDisableControl of " + Name);
}

/// <summary>A screen of which there is one, wherever it stands in the scene.</summary>
public abstract class SingletonScreen<T> : BaseScreen where T : BaseScreen
{
    public static T? Instance { get => field.OrNull(); private set; }

    protected override void OnCreated() => Instance = Get<T>();
}
