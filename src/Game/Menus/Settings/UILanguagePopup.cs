/*
 * Builds one row per selectable language when the popup is initialized, and lets a tap on a row
 * change the language. SelectLanguage sends the choice to DataManager and to MutilLanguage, then
 * redraws the rows and hides the popup. The chosen row is not stored here: IsCurrent compares each
 * row with DataManager, so MarkCurrent must run after SetLanguage.
 */
namespace Nookery.Game;

/// <summary>Lists the languages, and switches every text to the one that is tapped.</summary>
public class UILanguagePopup : PopupUI
{
    public Button btnClose;
    public Template btnLanguegePrf;
    public SceneObject content;

    /// <summary>A row's background: plain, then chosen.</summary>
    public Sprite[] bgIcons = [];

    public List<BtnLanguage> btnLangueges { get; } = [];

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, Dismiss);
        foreach (var language in DataManager.Instance.selectableLanguages.Data)
        {
            var row = btnLanguegePrf.Spawn<BtnLanguage>(content);
            row.Initialize(language);
            Bind(row.btn, () => SelectLanguage(row));
            btnLangueges.Add(row);
        }
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        MarkCurrent();
    }

    public void SelectLanguage(BtnLanguage row)
    {
        TapSound.Play();
        // A tap on the language already in use makes the tap sound and nothing more, so the popup
        // stays open.
        if (IsCurrent(row))
            return;

        DataManager.Instance.SetLanguage(row.selectableLanguage);
        MutilLanguage.Instance().setLang(row.selectableLanguage.MultiLanguageKey);
        MarkCurrent();
        Hide();
    }

    static bool IsCurrent(BtnLanguage row) => (int)row.selectableLanguage.SupportedLanguage == (int)DataManager.SelectedSupportedLanguage;

    void MarkCurrent()
    {
        foreach (var row in btnLangueges)
            row.SetSpriteBg(bgIcons[IsCurrent(row) ? 1 : 0]);
    }
}
