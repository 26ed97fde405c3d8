/*
 * Settles a conflict between two saves by pushing the local one or applying the server's. Setup
 * fills both cards and clears the last pick, a tap on a card goes through SelectChoice, and the
 * confirm button runs OnSaveClicked, which does the chosen work, shows a toast and hides the
 * popup. Auto-save is off while the popup is open and gets its earlier value back in Hide. The
 * setUps counter tells a running save whether Setup has been called again since it began.
 */
using System.Text.Json;

namespace Nookery.Game;

/// <summary>Which of the two saves the player has picked.</summary>
public enum SyncChoice { None, Local, Server }

/// <summary>Shows this device's save beside the server's, and keeps the one that the player picks. Closing changes neither.</summary>
public sealed class UISyncDataPopup : PopupUI
{
    const string Tag = "[UISyncDataPopup] ";

    public UIUserInfoView userLocal;
    public UIUserInfoView userServer;
    public Button saveBtn;
    public Image saveImage;
    public Button closeBtn;
    public SceneObject loadingObj;
    public Text outlineText;

    /// <summary>The confirm button's face while nothing is picked, and once something is.</summary>
    public Sprite[] spriteBtns = [];

    /// <summary>The outline of its label, likewise.</summary>
    public Color[] outlineColors = [];

    CloudIds ids;
    string serverProtoData = "";
    SyncChoice currentChoice;
    bool isProcessing;
    bool isAutoSave;
    int setUps;

    static LocalSaveManager Saves => LocalSaveManager.Instance;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(saveBtn, () => OnSaveClicked().Forget());
        Bind(closeBtn, Dismiss);
    }

    public override void Show(Action? onClose)
    {
        // Only the first Show of an opening stores the setting. A second one would read the false
        // written below, and Hide would then leave auto-save off.
        if (!isShowing)
            isAutoSave = CloudSaveManager.Instance.isAutoSave;

        CloudSaveManager.Instance.isAutoSave = false;
        base.Show(onClose);
    }

    public override void Hide()
    {
        // A Hide without an open popup must not write back a value kept from an earlier opening.
        if (isShowing)
            CloudSaveManager.Instance.isAutoSave = isAutoSave;

        base.Hide();
    }

    /// <summary>
    /// A missing response becomes an empty string, which stands for no server copy. The steps below
    /// also drop the loading overlay and the pick left by an earlier question.
    /// </summary>
    public void Setup(CloudIds ids, SyncResponse? serverResponse)
    {
        (this.ids, serverProtoData) = (ids, serverResponse?.Data ?? "");
        setUps++;
        SetProcessing(false);
        SelectChoice(SyncChoice.None);

        // The local card shows what a push would send, not the last save.
        userLocal.SetUserInfo(true, Saves.DeserializeDataString(Saves.GetLocalDataString()), () => OnCardTapped(SyncChoice.Local));
        userServer.SetUserInfo(false, ReadServerCopy(), () => OnCardTapped(SyncChoice.Server));
    }

    public void SelectChoice(SyncChoice choice)
    {
        currentChoice = choice;
        userLocal.SetOutline(choice == SyncChoice.Local);
        userServer.SetOutline(choice == SyncChoice.Server);

        // Index 0 is the idle look and 1 the picked one, so Local and Server both give 1. Both
        // arrays need at least two entries, or the lookup throws.
        var look = choice == SyncChoice.None ? 0 : 1;
        saveBtn.interactable = choice != SyncChoice.None;
        (saveImage.sprite, outlineText.outlineColor) = (spriteBtns[look], outlineColors[look]);
    }

    /// <summary>
    /// Null, for a copy that is invalid or cannot be parsed, makes SetUserInfo hide the server's
    /// card, so it cannot be tapped.
    /// </summary>
    PlayerData? ReadServerCopy()
    {
        try
        {
            return Saves.IsValidDataString(serverProtoData) ? Saves.DeserializeDataString(serverProtoData) : null;
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            Log.Error(Tag + "Failed to parse server data: " + error.Message);
            return null;
        }
    }

    void OnCardTapped(SyncChoice choice)
    {
        TapSound.Play();
        SelectChoice(choice);
    }

    void SetProcessing(bool isOn)
    {
        isProcessing = isOn;
        loadingObj.SetActive(isOn);
    }

    async Task OnSaveClicked()
    {
        // SetProcessing does not disable the button, so this check is what stops a second tap from
        // starting the work twice.
        if (isProcessing || currentChoice == SyncChoice.None)
            return;

        TapSound.Play();
        SetProcessing(true);
        // Taken before the await. If it is 3 and a new Setup makes the field 4, the toast still
        // appears, but the new question keeps its overlay and stays open.
        var setUp = setUps;
        var toast = await (currentChoice == SyncChoice.Local ? OnUseLocalClicked() : OnUseServerClicked());
        uiManager.ShowPopup<UINotificationEvent>().ShowNotification(Languages.Get(toast));

        // A late answer must not close a question that has been asked since.
        if (setUp != setUps)
            return;

        SetProcessing(false);
        Hide();
    }

    /// <summary>Like its twin, it gives the key of what to tell the player.</summary>
    async Task<string> OnUseLocalClicked()
    {
        Log.Info(Tag + "Player selected LOCAL DATA. Pushing local to server...");
        return await CloudSaveUtils.QuickPush(ids) ? "sync_done" : "sync_failed";
    }

    async Task<string> OnUseServerClicked()
    {
        Log.Info(Tag + "Player selected SERVER DATA. Applying server save locally...");
        // Checked again here because SelectChoice is public and can pick the server even while its
        // card is hidden.
        if (!Saves.IsValidDataString(serverProtoData))
        {
            Log.Warning(Tag + "Server data is empty, cannot apply.");
            return "sync_empty";
        }

        // Every exception is turned into a key, so OnSaveClicked still gets to its toast and to
        // closing the popup.
        try
        {
            await CloudSaveUtils.TakeServerCopy(serverProtoData);
            Log.Info(Tag + "Successfully applied server data to local save!");
            return "sync_done";
        }
        catch (Exception error)
        {
            Log.Error(Tag + "Failed to apply server data: " + error.Message);
            return "sync_error";
        }
    }
}
