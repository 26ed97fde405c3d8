namespace Nookery.Game;

/// <summary>The testers' list of all packages, which the back-quote key brings in debug mode. It opens any of them as it stands.</summary>
public sealed class IAPCheatPanel : Component
{
    public SceneObject panel;
    public Button closeButton;
    public TextInput search;
    public SceneObject list;
    public Template row;
    public SceneObject notFound;

    /// <summary>Leads to the popup that activates a package before opening it.</summary>
    public Button activateButton;

    protected override void OnCreated()
    {
        closeButton.onClick.Add(() => panel.SetActive(false));
        activateButton.onClick.Add(() =>
        {
            panel.SetActive(false);
            OpenIAPCheat.Open();
        });
        search.onChanged.Add(_ => Fill());
    }

    protected override void OnFrame()
    {
        if (!Input.WasPressed(Key.BackQuote) && !panel.IsActive)
            return;

        var shows = DebugSystem.EnableCheat != 0 && panel.IsActive != Input.WasPressed(Key.BackQuote);
        if (shows && !panel.IsActive)
            Fill();
        panel.SetActive(shows);
    }

    public static void ShowPackPopup(IAPPackageInfo info)
    {
        Log.Info($"[CheatPanel] Showing popup for: {info.packType}");
        UIPackPopup.Open(info, Showing.ByItself, onMissing: () => Log.Error($"[CheatPanel] Popup prefab not found for {info.packType}"));
    }

    void Fill()
    {
        // The key that opens and closes the panel types itself into the field as well.
        var wanted = search.text.Trim('`');
        notFound.SetActive(IAPManager.Current is null);
        PackageList.Fill(list, row, info => $"{info.packType}".Contains(wanted, StringComparison.OrdinalIgnoreCase), ShowPackPopup);
    }
}
