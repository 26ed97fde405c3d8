/*
 * Offers sign-in through Facebook or Google and closes itself once that succeeds. Each button
 * starts OnLoginClicked, which locks the provider buttons, awaits SocialManager and then hides the
 * popup, or logs the error and leaves it open for another try.
 */
namespace Nookery.Game;

/// <summary>Asks the player to sign in, where syncing needs that.</summary>
public sealed class UILoginServerPopup : PopupUI
{
    public Button btnClose;
    public Button btnFacebook;
    public Button btnGoogle;
    public Button btnApple;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, Dismiss);
        Bind(btnFacebook, () => OnLoginClicked(SocialProvider.Facebook).Forget());
        Bind(btnGoogle, () => OnLoginClicked(SocialProvider.Google).Forget());
        Bind(btnApple, () => OnLoginClicked(SocialProvider.Apple).Forget());
        SetupPlatformButtons();
    }

    void SetupPlatformButtons()
    {
        btnApple.Object.SetActive(false);
        btnGoogle.Object.SetActive(true);
    }

    /// <summary>
    /// The close button is left out, so the popup can still be dismissed while a sign-in is
    /// pending.
    /// </summary>
    void SetButtonsInteractable(bool interactable) =>
        btnFacebook.interactable = btnGoogle.interactable = btnApple.interactable = interactable;

    async Task OnLoginClicked(SocialProvider provider)
    {
        SetButtonsInteractable(false);
        Log.Info($"[UILoginServer] Signing in with {provider}...");
        try
        {
            if (await SocialManager.Instance.Login(provider) is { isSuccess: false } failed)
            {
                Log.Error("[UILoginServer] Sign-in failed: " + failed.error);
                return;
            }

            Log.Info($"[UILoginServer] Signed in with {provider}. Closing the sign-in popup.");
            Hide();
        }
        finally
        {
            // Runs after success, the early return and an exception alike, so the buttons do not
            // stay locked.
            SetButtonsInteractable(true);
        }
    }
}
