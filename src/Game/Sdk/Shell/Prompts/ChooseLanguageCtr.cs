namespace Nookery.Game;

/// <summary>The languages to choose from at the first run. The popup speaks whichever is marked, beginning with the device's.</summary>
public sealed class ChooseLanguageCtr : Component
{
    /// <summary>The mark of each row, in the order of <see cref="Languages.Codes"/>.</summary>
    public SceneObject[] marks;

    int chosen;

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

    /// <summary>Makes the marked language the player's own, so that the game does not guess one from the country.</summary>
    public void Keep()
    {
        MutilLanguage.Instance().setLang(Languages.Codes[chosen]);
        if (DataManager.Current is not { } data)
            return;

        data.SetLanguage(data.selectableLanguages.GetSelectableLanguage(SupportedLanguage.English + chosen)!);
        DataManager.HasSetFirstLanguage = true;
    }

    void Mark(int index)
    {
        chosen = index;
        Languages.Use(Languages.Codes[index]);
        for (var i = 0; i < marks.Length; i++)
            marks[i].SetActive(i == index);
    }
}
