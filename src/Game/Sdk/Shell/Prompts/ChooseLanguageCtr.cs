namespace Nookery.Game;

/// <summary>
/// The languages to choose from at the first run, beginning with the device's. The marked one is the player's own from that moment on:
/// the question comes once, and the window may be closed at it.
/// </summary>
public sealed class ChooseLanguageCtr : Component
{
    /// <summary>The mark of each row, in the order of <see cref="Languages.Codes"/>.</summary>
    public SceneObject[] marks;

    protected override void OnCreated()
    {
        var spoken = GameHelper.Current?.languageCode switch
        {
            "tl" => "fil",
            "default" => CountryCodeUtil.getLanguageCodeFromCountryCode(GameHelper.Instance.countryCode),
            var code => code ?? Languages.Current,
        };
        Mark(Math.Max(0, Languages.Codes.ToList().IndexOf(spoken)));
    }

    public void Choose(int index)
    {
        TapSound.Play();
        Mark(index);
    }

    void Mark(int index)
    {
        for (var i = 0; i < marks.Length; i++)
            marks[i].SetActive(i == index);

        MutilLanguage.Instance().setLang(Languages.Codes[index]);
        if (DataManager.Current is not { } data)
            return;

        data.SetLanguage(data.selectableLanguages.GetSelectableLanguage(SupportedLanguage.English + index)!);
        DataManager.HasSetFirstLanguage = true;
    }
}
