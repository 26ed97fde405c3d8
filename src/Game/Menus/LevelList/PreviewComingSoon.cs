namespace Nookery.Game;

/// <summary>The roof of the column: it promises more rooms, or offers the update that has them.</summary>
public class PreviewComingSoon : Component
{
    public Button btnUpdate;
    public SceneObject timeObj;
    public SceneObject updateObj;

    protected override void OnCreated() => btnUpdate.onClick.Add(ClickBtnUpdate);

    protected override void OnEnabled() => CheckUpdate();

    public static string FormatTimeSpan(TimeSpan span) => $"{span.Days:D2}D:{span.Hours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";

    public void CheckUpdate()
    {
        var hasUpdate = DataManager.CF_VersionUpdate > AppConfig.verapp;
        updateObj.SetActive(hasUpdate);
        timeObj.SetActive(!hasUpdate);
    }

    public void ClickBtnUpdate() => SDKManager.Instance.ShowStoredUpdate(Prefs.GetInt("update_ver", AppConfig.verapp));
}
