/*
 * Runs push, pull, sync and the two one-time-code steps of CloudSaveUtils from buttons, and shows
 * each outcome in the text panel. The handlers pass a start message, an error prefix and the work
 * to Call, which locks the buttons, awaits the work and unlocks them. The code last issued or
 * typed is kept in a field that Log reads to mask it.
 */
namespace Nookery.Game;

/// <summary>Lets a tester make each call of the cloud save by hand, and link two devices by a code.</summary>
public sealed class UITestServerPopup : PopupUI
{
    public Button btnClose;
    public Button btnPush;
    public Button btnPull;
    public Button btnSync;
    public Button btnGenOtp;
    public TextInput inputOtp;
    public Button btnConsumeOtp;
    public Text txtLog;

    string code = "";

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, Dismiss);
        Bind(btnPush, OnPushClicked);
        Bind(btnPull, OnPullClicked);
        Bind(btnSync, OnSyncClicked);
        Bind(btnGenOtp, OnGenerateOtpClicked);
        Bind(btnConsumeOtp, OnConsumeOtpClicked);
    }

    void OnPushClicked() => Call("Pushing local data to server...", "Push Error: ", async () =>
        await CloudSaveUtils.QuickPush() ? "Push successful! Server overwritten." : "Push failed. Check Console.");

    void OnPullClicked() => Call("Pulling data from server...", "Pull Error: ", async () =>
    {
        // Kept to compare after the pull: a success that leaves this same record in place is
        // reported as an empty server, and a different record as data applied.
        var record = DataManager.Instance.data;
        return !await CloudSaveUtils.QuickPull() ? "Pull failed. Check Console."
            : DataManager.Instance.data == record ? "Pull: server empty, pushed local as source of truth."
            : "Pull successful! Data applied (or conflict popup shown).";
    });

    void OnSyncClicked() => Call("QuickSync: Checking login & pulling data...", "Sync Error: ", async () =>
    {
        DataManager.Instance.SaveData();
        return await CloudSaveUtils.QuickSync() ? "QuickSync successful! Data synced perfectly." : "QuickSync failed or pending Login.";
    });

    void OnGenerateOtpClicked() => Call("Generating OTP on this device (source)...", "GenerateOTP Error: ", async () =>
    {
        if (await CloudSaveUtils.GenerateOtp() is not { } issued)
            return "OTP generation failed. Check Console.";

        // The field must be set before the message is returned, as Log masks whatever code it
        // holds at that moment.
        inputOtp.text = code = issued;
        return $"OTP Generated: {code}\n(Valid 5 minutes — enter on target device)";
    });

    void OnConsumeOtpClicked()
    {
        // Trimmed first, so an entry of spaces alone counts as empty and no call is made.
        code = inputOtp.text.Trim();
        if (code == "")
        {
            Log("Please enter an OTP code first.");
            return;
        }

        Call($"Consuming OTP '{code}' on this device (target)...", "ConsumeOTP Error: ", async () => await CloudSaveUtils.ConsumeOtp(code)
            ? "OTP consumed! Data from source device has been restored."
            : "OTP consume failed (expired, wrong code, or no data). Check Console.");
    }

    void Call(string start, string errorPrefix, Func<Task<string>> call)
    {
        Log(start);
        SetButtonsInteractable(false);
        // Nothing awaits this task, so Finish catches exceptions itself and shows them in the
        // panel. That also lets it reach the line that unlocks the buttons.
        Finish().Forget();

        async Task Finish()
        {
            try
            {
                Log(await call());
            }
            catch (Exception error)
            {
                Log(errorPrefix + error.Message);
            }

            SetButtonsInteractable(true);
        }
    }

    /// <summary>The panel shows a code; the log does not.</summary>
    void Log(string msg)
    {
        txtLog.text = msg;
        // Only two shapes are masked, the code in single quotes and the code between a colon with
        // a space and a line break, so a new message with the code must use one of them. For
        // example, "OTP Generated: 4821" before its line break is logged as "OTP Generated: ***".
        // The quotes and colon also keep the search text from being empty, which Replace would
        // reject.
        Engine.Log.Info("[UITestServerPopup] " + msg.Replace($"'{code}'", "'***'").Replace($": {code}\n", ": ***\n"));
    }

    void SetButtonsInteractable(bool state) =>
        btnPush.interactable = btnPull.interactable = btnSync.interactable = btnGenOtp.interactable = btnConsumeOtp.interactable = state;
}
