namespace Nookery.Game.Tests;

public class SettingsTests
{
    [Fact]
    public void SwitchesAndLanguageHoldAtTheNextStart()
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
        Assert.Equal([false], heard);

        game.Restart();
        game.ClosePopups();
        settings = OpenSettings(game);
        Assert.Equal((false, true, false), (settings.soundBtn.isOn, settings.musicBtn.isOn, settings.vibrateBtn.isOn));
        Assert.Equal(("ไทย", "ตั้งค่า"), (settings.languageTxt.text, settings.titleTxt.text));
    }

    [Fact]
    public void OnlyALinkThatIsSetHasAButtonAndAnAddressBringsNoFieldsOfItsOwn()
    {
        using var game = new GameRun(new() { Prefs = { ["mail_link"] = "help?bcc=spy@example.org" } });
        game.ClosePopups();
        var settings = OpenSettings(game);
        Assert.False(settings.fbBtn.Object.IsActive || settings.tiktokBtn.Object.IsActive);

        game.Tap(settings.mailBtn);

        Assert.Equal(["mailto:help%3Fbcc%3Dspy@example.org?subject=Support%20Request"], Device.Current.OpenedLinks);
    }

    [Fact]
    public void ClearingTheCacheIsAskedForAndEndsTheGame()
    {
        using var game = new GameRun(new() { Prefs = { ["cf_clcahe"] = 1 } });
        game.ClosePopups();
        game.Tap(OpenSettings(game).clearCacheBtn);
        game.Tap(game.WaitForPopup<UIClearCachePopup>().noButton);
        game.Run(0.5f);

        game.Tap(OpenSettings(game).clearCacheBtn);
        var question = game.WaitForPopup<UIClearCachePopup>();
        game.Tap(question.clearButton);
        Assert.False(game.Host.WantsToQuit);

        game.Tap(question.restart);
        Assert.True(game.Host.WantsToQuit);
    }

    [Theory]
    [InlineData("Al", false)]
    [InlineData("Ada", true)]
    [InlineData("Fifteen letters", true)]
    [InlineData("Sixteen letters!", false)]
    public void ANameHasThreeToFifteenCharacters(string name, bool isTaken)
    {
        using var game = new GameRun(new() { Prefs = { ["p_user_name"] = "Before" } });
        var profile = game.Open<UIProfilePopup>();
        game.Tap(profile.nameField);
        profile.nameField.text = name;
        game.Tap(profile.saveButton);

        Assert.Equal(isTaken ? name : "Before", DataManager.UserName);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APortraitIsKeptOnlyWhenSavedAndAVipFrameCannotBeTaken(bool saves)
    {
        using var game = new GameRun();
        var profile = game.Open<UIProfilePopup>();
        game.Tap(profile.listAvatar[3]);
        game.Tap(profile.tabButtons[1]);
        game.Run(0.1f);
        game.Tap(profile.listFrameButton[2]);
        game.Tap(profile.listFrameButton[^1]);
        game.Tap(saves ? profile.saveButton : profile.closeButton);

        var equipped = (DataManager.GetCurrentItemEquiped(ItemType.Avatar), DataManager.GetCurrentItemEquiped(ItemType.AvatarFrame));
        Assert.Equal(saves ? (3, 2) : (0, 0), equipped);
    }

    static UISettingPopup OpenSettings(GameRun game)
    {
        UIManager.Instance.ShowPopup<UISettingPopup>().SetType(UISettingPopup.AtHome);
        return game.WaitForPopup<UISettingPopup>();
    }
}
