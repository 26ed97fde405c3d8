namespace Nookery.Game;

/// <summary>One row of the list of languages, written in the language itself.</summary>
public class BtnLanguage : Component
{
    public Button btn;
    public Text textName;
    public Image bgIcon;

    public SelectableLanguage selectableLanguage { get; private set; }

    public void Initialize(SelectableLanguage language)
    {
        selectableLanguage = language;
        textName.font = language.Font;
        textName.size = (int)(textName.size * language.FontSizeRate);
        textName.text = language.LanguagePreviewValue;
    }

    public void SetSpriteBg(Sprite sprite) => bgIcon.sprite = sprite;
}
