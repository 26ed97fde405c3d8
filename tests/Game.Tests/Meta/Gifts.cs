namespace Nookery.Game.Tests;

/// <summary>What the tests of the gifts, the ladder, the boards and the holidays share.</summary>
static class Gifts
{
    public static UIMainMenuTabScreen Home => Street.Home;

    /// <summary>Coins, hints, freezes, compasses and seconds of unlimited hearts.</summary>
    public static (int Gold, int Hints, int Freezes, int Compasses, int Hearts) Purse => (DataManager.Gold, Road.Owned(RES_type.HINT),
        Road.Owned(RES_type.FREEZE_TIME), Road.Owned(RES_type.COMPASS), DataManager.HeartUnlimited);

    /// <summary>A player at home without a coin, and with nothing in the way.</summary>
    public static GameRun Start(GameSetup setup)
    {
        var game = new GameRun(setup with { Coins = setup.Coins ?? 0 });
        game.ClosePopups();
        return game;
    }

    public static T Press<T>(this GameRun game, Component button) where T : PopupUI
    {
        game.Tap(button);
        return game.WaitForPopup<T>();
    }

    /// <summary>Closes the list of what has been received, and waits until all of it has been paid.</summary>
    public static void Collect(this GameRun game)
    {
        var popup = game.WaitForPopup<UIReceiveRewardPopup>();
        game.Run(1);
        game.Tap(popup.closeButton);
        game.Run(2.5f);
    }

    /// <summary>Ends the game at the list of what has been received, or while that flies to its counters, and starts it again.</summary>
    public static void KillWhileCollecting(this GameRun game, bool isInFlight)
    {
        var popup = game.WaitForPopup<UIReceiveRewardPopup>();
        if (isInFlight)
        {
            game.Run(1);
            game.Tap(popup.closeButton);
            game.Run(0.8f);
        }

        game.Restart(killed: true);
    }

    public static UIHolidayEvent OpenHoliday(this GameRun game, HolidayEventType type) =>
        game.Press<UIHolidayEvent>(Home.eventButtons.Single(button => button.holidayEventType == type));

    /// <summary>Goes into a holiday's room by its popup, whatever the player's level and the rooms won.</summary>
    public static Level StartHolidayRoom(this GameRun game, int id)
    {
        var (holiday, position) = (Holiday.Of((HolidayEventType)(id / 10 % 10))!, id % 10);
        game.ClosePopups();
        holiday.ShowPopup(null);
        var popup = game.WaitForPopup<UIHolidayEvent>();
        Assert.Equal($"rooms/Level{id}/room", EventManager.Instance.levelEvents.Single(room => room.id == id).downloadInfo.key);

        EventManager.Instance.levelEventUnlock = position;
        popup.listLevelEvent.SelectLevelEvent(position, isForward: true);
        popup.playFreeBtn.onClick.Invoke();
        return game.WaitForRoom();
    }
}
