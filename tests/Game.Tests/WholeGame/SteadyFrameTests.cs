namespace Nookery.Game.Tests;

/// <summary>The fullest screens, left alone, make no garbage: neither their frames nor their pictures.</summary>
public sealed class SteadyFrameTests
{
    const int Frames = 300;

    [Theory]
    [InlineData("home")]
    [InlineData("shop")]
    [InlineData("room")]
    [InlineData("solid room")]
    [InlineData("VIP room")]
    [InlineData("search")]
    [InlineData("ad")]
    public void A_steady_frame_allocates_nothing(string place)
    {
        using var game = Open(place);
        game.Run(6);
        game.Host.Painter = static _ => { };
        game.Run(1);

        // Real garbage shows in each round; a collection that another thread has caused charges this one once.
        var rounds = Enumerable.Range(0, 3).Select(_ => BytesOfSteadyFrames(game));
        Assert.Contains(0, rounds);
    }

    /// <summary>A frame in which a text changes or the session's clock is stored is not a steady one.</summary>
    static long BytesOfSteadyFrames(GameRun game)
    {
        static string Changeable() =>
            string.Join('\n', Scenes.FindAll<Text>(includeInactive: false).Select(label => label.text)) + Prefs.Find("mem_tenter_game");

        var (bytes, steady) = (0L, 0);
        for (var frame = 0; frame < Frames; frame++)
        {
            var was = Changeable();
            var before = GC.GetAllocatedBytesForCurrentThread();
            game.Host.Step();
            var made = GC.GetAllocatedBytesForCurrentThread() - before;
            if (Changeable() == was)
                (bytes, steady) = (bytes + made, steady + 1);
        }

        Assert.InRange(steady, Frames * 9 / 10, Frames);
        return bytes;
    }

    static GameRun Open(string place)
    {
        if (place == "search")
            return SearchTests.Open(id: 6);

        var game = new GameRun(Shopping.OnAFriday with { Level = 52, HasOffers = true, HasStarStreak = true });
        game.ClosePopups();
        switch (place)
        {
            case "shop":
                game.OpenTab(0);
                break;
            case "room" or "solid room" or "VIP room":
                var level = game.StartRoom(place switch { "room" => 97, "solid room" => 1040, _ => 5018 });
                game.AutoPlay(until: () => level.maxProcess - level.idxProcess <= 3);
                game.Hud.cheatPanel.SetActive(false);
                game.Run(20);
                break;
            case "ad":
                game.WaitForGift();
                GameManager.Instance.ShowAdsGift("default", 1, null);
                break;
        }

        return game;
    }
}
