/*
 * Checks the settings, language, cache and profile popups, above all what is kept and what is
 * discarded. OpenSettings shows the settings as they appear at home, while the profile and
 * language popups open through Road. Choices are made by tapping, and the results are read from
 * the saved player data, from the device's list of opened links or, after a restart, from a new
 * popup.
 */
namespace Nookery.Game.Tests;

public class SettingsTests
{
    [Fact]
    public void Switches_and_language_hold_at_the_next_start()
    {
        using var game = new GameRun();
        game.ClosePopups();
        List<bool> heard = [];
        UISettingPopup.OnChangeSoundSetting += heard.Add;
        var settings = OpenSettings(game);
        game.Tap(settings.soundBtn);
        game.Tap(settings.vibrateBtn);
        game.Tap(settings.languageBtn);

        var languages = game.WaitForPopup<UILanguagePopup>();
        game.Tap(languages.btnLangueges[0]);
        Assert.True(languages.isShowing);
        game.Tap(languages.btnLangueges[6]);
        // Exactly one report is expected, for the sound going off. Neither the vibration switch
        // nor the language may raise this event.
        Assert.Equal([false], heard);

        game.Restart();
        game.ClosePopups();
        settings = OpenSettings(game);
        // The music switch was not touched and has to stay on, which shows that each switch is
        // saved by itself.
        Assert.Equal((false, true, false), (settings.soundBtn.isOn, settings.musicBtn.isOn, settings.vibrateBtn.isOn));
        Assert.Equal(("ไทย", "ตั้งค่า"), (settings.languageTxt.text, settings.titleTxt.text));
    }

    [Fact]
    public void Only_a_link_that_is_set_has_a_button_and_an_address_brings_no_fields_of_its_own()
    {
        using var game = new GameRun(new() { Prefs = { ["mail_link"] = "help?bcc=spy@example.org" } });
        game.ClosePopups();
        var settings = OpenSettings(game);
        Assert.False(settings.fbBtn.Object.IsActive || settings.tiktokBtn.Object.IsActive);

        game.Tap(settings.mailBtn);

        // The question mark and the equals sign of the address are escaped as %3F and %3D, so the
        // bcc stays part of the address. The subject is the only field of the link.
        Assert.Equal(["mailto:help%3Fbcc%3Dspy@example.org?subject=Support%20Request"], Device.Current.OpenedLinks);
    }

    [Fact]
    public void Clearing_the_cache_is_asked_for_and_ends_the_game()
    {
        using var game = new GameRun(new() { Prefs = { ["cf_clcahe"] = 1 } });
        game.ClosePopups();
        game.Tap(OpenSettings(game).clearCacheBtn);
        // Declining the question first must leave the game running, so that the button can be
        // tapped again below.
        game.Tap(game.WaitForPopup<UIClearCachePopup>().noButton);
        game.Run(0.5f);

        game.Tap(OpenSettings(game).clearCacheBtn);
        var question = game.WaitForPopup<UIClearCachePopup>();
        game.Tap(question.clearButton);
        // Clearing alone does not end the game. That happens with the restart button.
        Assert.False(game.Host.WantsToQuit);

        game.Tap(question.restart);
        Assert.True(game.Host.WantsToQuit);
    }

    [Fact]
    public void The_name_field_takes_no_more_than_can_be_kept()
    {
        using var game = new GameRun();
        var profile = game.Open<UIProfilePopup>();
        // The field is emptied first so that the typed text is not added to an existing name.
        profile.nameField.text = "";
        game.Tap(profile.nameField);
        Input.FeedText("Fifteen letters and more");
        // The fed text reaches the field when a frame runs. Of its 24 characters the first 15 are
        // kept.
        game.Host.Step();
        game.Tap(profile.saveButton);

        Assert.Equal("Fifteen letters", DataManager.UserName);
    }

    /// <summary>
    /// The lengths are 2, 5, 3, 15 and 16. The five blanks are long enough but still refused, so
    /// length alone does not decide.
    /// </summary>
    [Theory]
    [InlineData("Al", false)]
    [InlineData("     ", false)]
    [InlineData("Ada", true)]
    [InlineData("Fifteen letters", true)]
    [InlineData("Sixteen letters!", false)]
    public void A_name_has_three_to_fifteen_characters(string name, bool isTaken)
    {
        using var game = new GameRun(new() { Prefs = { ["p_user_name"] = "Before" } });
        var profile = game.Open<UIProfilePopup>();
        game.Tap(profile.nameField);
        // Setting the text directly goes around the limit on typing, so it is the save button that
        // has to refuse a bad name.
        profile.nameField.text = name;
        game.Tap(profile.saveButton);

        Assert.Equal(isTaken ? name : "Before", DataManager.UserName);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_portrait_is_kept_only_when_saved_and_a_VIP_frame_cannot_be_taken(bool saves)
    {
        using var game = new GameRun();
        var profile = game.Open<UIProfilePopup>();
        game.Tap(profile.listAvatar[3]);
        game.Tap(profile.tabButtons[1]);
        game.Run(0.1f);
        game.Tap(profile.listFrameButton[2]);
        // The last frame is the VIP one. Tapping it must leave the choice at frame 2.
        game.Tap(profile.listFrameButton[^1]);
        game.Tap(saves ? profile.saveButton : profile.closeButton);

        var equipped = (DataManager.GetCurrentItemEquiped(ItemType.Avatar), DataManager.GetCurrentItemEquiped(ItemType.AvatarFrame));
        // Closing without saving drops both choices, so avatar and frame are still 0.
        Assert.Equal(saves ? (3, 2) : (0, 0), equipped);
    }

    static UISettingPopup OpenSettings(GameRun game)
    {
        // The same popup also serves as the pause menu inside a room, so its type has to be set
        // here.
        UIManager.Instance.ShowPopup<UISettingPopup>().SetType(UISettingPopup.AtHome);
        return game.WaitForPopup<UISettingPopup>();
    }

    [Fact]
    public void A_text_follows_the_language_unless_it_was_set_with_a_size_rate()
    {
        using var game = new GameRun();
        var (follows, stays) = (new SceneObject("follows").Add<Text>(), new SceneObject("stays").Add<Text>());
        follows.SetText("settings", StateCapText.None);
        // The size rate of 1 selects the other overload. A text set this way keeps its words when
        // the language changes, so its owner has to set it again.
        stays.SetText("settings", 1, StateCapText.None, FormatText.None, null);

        var popup = game.Open<UILanguagePopup>();
        // The row is found by its language, so the test does not depend on the order of the list.
        game.Tap(popup.btnLangueges.Find(row => row.selectableLanguage.SupportedLanguage == SupportedLanguage.Russian)!.btn);

        Assert.Equal(("Настройки", "Settings"), (follows.text, stays.text));
    }
}
