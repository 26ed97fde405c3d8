/*
 * SetActionBackClose opens the popup, Select lights the stars, and Rate or Hide ends it. Both ends
 * run the waiting callbacks through Hide.
 */
namespace Nookery.Game;

/// <summary>Asks for one to five stars, and sends a pleased player on to the store.</summary>
public sealed class PopupRateCtl : Component
{
    public const string RatedKey = "is_show_rate";

    const float OpenSeconds = 0.3f;
    const float CloseAppearsAfter = 2;

    public SceneObject[] stars;
    public SceneObject popup;
    public Image bgImg;
    public Button Close;

    Action? OnClose;

    public int countStar { get; private set; }

    protected override void OnDisabled() => Tween.Kill(this);

    public void SetActionBackClose(Action? onClose)
    {
        // Adds to callbacks still waiting; Hide runs them together and clears them.
        OnClose += onClose;
        Object.SetActive(true);
        Tween.Kill(this);

        bgImg.Opacity = 0;
        bgImg.FadeTo(0.8f, OpenSeconds).Eased(Ease.OutQuart).InRealTime().WithId(this);
        popup.LocalScale = Vector3.Zero;
        popup.ScaleTo(SdkUtil.PromptScale, OpenSeconds).Eased(Ease.OutQuart).InRealTime().WithId(this);

        Close.Object.SetActive(false);
        Tween.Delay(CloseAppearsAfter, () => Close.Object.SetActive(true)).WithId(this);
        // Every star starts lit, so Rate without a choice counts as the full number.
        Light(stars.Length);
    }

    public void Select(int count)
    {
        TapSound.Play();
        Light(count);
    }

    public void Rate()
    {
        // Set for any number of stars, while the store opens only from four on.
        Prefs.SetFlag(RatedKey, true);
        FIRhelper.logEvent($"game_rate_{countStar}");
        if (countStar > 3)
            GameHelper.Instance.rate();
        Hide();
    }

    public void Hide()
    {
        TapSound.Play();
        // Taken out first, so a callback may open the popup again with a new one.
        var waiting = OnClose;
        OnClose = null;
        Object.SetActive(false);
        waiting?.Invoke();
    }

    void Light(int count)
    {
        countStar = count;
        // A count of 3 lights indexes 0 to 2.
        for (var i = 0; i < stars.Length; i++)
            stars[i].SetActive(i < count);
    }
}
