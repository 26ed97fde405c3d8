/*
 * Covers how rewards are worded, listed and paid out: duration texts, the reward popup, the flying
 * effects, the streak warning, and the lists, tooltips and bubbles that show resources. Most tests
 * start a game, open one widget, advance simulated time and compare the visible rows or balances.
 * Several check that rows are reused and that callbacks arrive once, so both the moment of a check
 * and the number of objects left behind matter.
 */
namespace Nookery.Game.Tests;

public class RewardDisplayTests
{
    /// <summary>
    /// Builds a new array at each use. The hearts are given in seconds, so 1800 appears as 30m or
    /// 0h:30m depending on the widget.
    /// </summary>
    static DataResource[] Gift => [new(RES_type.GOLD, 100), new(RES_type.HINT, 2), new(RES_type.HEART_UNLIMITED, 1800)];

    /// <summary>
    /// Rounded goes to the even hour at a half: 5400 seconds is 1.5 hours and 9000 is 2.5, and both
    /// give 2h. Below a minute it says 1m where the other forms show zero. Exact and InHours drop
    /// the minutes when none are left, as 90000 seconds is just 25h.
    /// </summary>
    [Theory]
    [InlineData(59, "0m", "0m", "1m", "0h")]
    [InlineData(3540, "59m", "59m", "59m", "0h:59m")]
    [InlineData(5400, "90m", "01h:30m", "2h", "1h:30m")]
    [InlineData(9000, "150m", "02h:30m", "2h", "2h:30m")]
    [InlineData(90000, "1500m", "25h", "25h", "25h")]
    public void Unlimited_hearts_read_as_a_duration(int seconds, string minutes, string exact, string rounded, string hours)
    {
        const RES_type Hearts = RES_type.HEART_UNLIMITED;

        Assert.Equal(minutes, RewardAmounts.InMinutes(Hearts, seconds));
        Assert.Equal(exact, RewardAmounts.Exact(Hearts, seconds));
        Assert.Equal(rounded, RewardAmounts.Rounded(Hearts, seconds));
        Assert.Equal(hours, RewardAmounts.InHours(seconds));
    }

    [Fact]
    public void The_units_of_a_duration_follow_the_language()
    {
        using var game = new GameRun();
        var label = Content.Require<Template>("ui/label");
        var (reward, count, clock) = (label.Spawn<Text>(), label.Spawn<Text>(), label.Spawn<Text>());
        reward.SetAmount("1h:30m");
        count.SetAmount("x5");
        Assert.Equal("1h:30m", reward.text);

        // The reward was set before the switch and must be reworded by it, while x5 has no unit
        // and stays. The clock is set afterwards: 95 hours are 3 days and 23 hours.
        Languages.Use("ru");
        clock.SetDaysAndHours(TimeSpan.FromHours(95), whenOver: "");

        Assert.Equal(("1\u00A0ч:30\u00A0м", "x5", "03д 23ч"), (reward.text, count.text, clock.text));
    }

    [Fact]
    public void A_gift_is_listed_then_flies_home_and_the_counter_follows()
    {
        using var game = Street.Start(levels: 6, level: 3, coins: 50);
        var hints = GameRes.getRes(RES_type.HINT);

        DataManager.Instance.ReceiveResource(ETypeReceiveGiftt.popup, "reward", "test", null, Gift);
        var popup = game.Popup<UIReceiveRewardPopup>()!;
        game.Run(0.5f);
        // The close button is held back at first; half a second later it can be tapped.
        Assert.False(popup.closeButton.Object.IsActive);
        Assert.Equal(["x100", "x2", "30m"], popup.holder.GetAllInChildren<UIRewardItemInfo>().Select(row => row.amountText.text));

        game.Run(0.5f);
        game.Tap(popup.closeButton);
        game.Run(0.6f);
        // Closing only starts the flight, so 0.6 seconds after the tap the balance is still the 50
        // coins the game started with.
        Assert.Equal(50, DataManager.Gold);

        game.Run(2);
        Assert.Equal((150, hints + 2), (DataManager.Gold, GameRes.getRes(RES_type.HINT)));
        Assert.Equal("150", Street.Home.Object.GetInChildren<UIResourceDisplay>()!.text.text);
        Assert.False(Street.Home.resourcesFx.blockerPanel!.IsActive);
    }

    [Fact]
    public void An_effect_that_is_switched_off_pays_what_it_owes_exactly_once()
    {
        using var game = Street.Start(levels: 6, level: 3);
        var effect = Street.Home.resourcesFx;
        List<int> paid = [];

        // The reward effect calls back with the index of each gift, here 0, 1 and 2; the coin
        // effect adds -1 so the two can be told apart.
        Street.Home.PlayRewardFX(paid.Add, Gift);
        effect.PlayClaimCoinFx(() => paid.Add(-1));
        game.Run(0.3f);
        Assert.Empty(paid);

        // Showing another screen switches the effect off in mid-flight, and whatever is still owed
        // must be paid within this call, in order.
        UIManager.Instance.ShowScreen<UIMainMenuScreen>();
        Assert.Equal([0, 1, 2, -1], paid);
        Assert.False(effect.blockerPanel!.IsActive);

        // Four more seconds would let any leftover flight land, so a fifth entry would mean
        // something was paid twice.
        game.Run(4);
        Assert.Equal(4, paid.Count);
        Assert.Empty(effect.Object.GetAllInChildren<Image>(includeInactive: false));
    }

    [Fact]
    public void The_way_out_of_a_streak_opens_when_its_steps_have_drained()
    {
        using var game = Street.Start(levels: 20, level: 15);
        DataManager.streakWin = 2;
        var warning = UIManager.Instance.ShowPopup<UIWarningPopup>().Object.GetInChildren<UILoseStreakWarning>()!;
        List<bool> answers = [];

        // The second Show replaces this handler, so it must stay silent even when the exit is
        // tapped.
        warning.Show(_ => Assert.Fail("a replaced handler was called"));
        warning.Show(answers.Add);
        var steps = warning.contentRect.GetAllInChildren<StreakWin>();
        // A streak of 2 fills the first two of three steps.
        Assert.Equal([1f, 1f, 0f], steps.Select(step => step.fillImg.fill));

        // The steps drain from the last full one backwards: by 1.35 seconds the second is empty
        // and the first about half, and the way out stays shut until that one is empty too.
        game.Run(1.35f);
        Assert.Equal(0.5f, steps[0].fillImg.fill, tolerance: 0.05f);
        Assert.Equal((0f, false), (steps[1].fillImg.fill, warning.exitButton!.Object.IsActive));

        game.Run(0.6f);
        game.Tap(warning.exitButton);
        Assert.Equal([true], answers);
    }

    [Fact]
    public void A_chest_tooltip_shows_only_the_rows_of_its_last_opening()
    {
        using var game = new GameRun();
        var tooltip = Content.Require<Template>("ui/rewards/chest-tooltip").Spawn<ItemChest>(UIManager.Instance.popupHolder);

        tooltip.SetInfo([new(RES_type.GOLD, 5), new(RES_type.HINT, 2), new(RES_type.COMPASS, 1)]);
        tooltip.SetActive(false, top: true, reward: true);
        // The second opening has fewer rows and another order, so stale amounts, or a third row
        // left visible, would show.
        tooltip.SetInfo([new(RES_type.HINT, 7), new(RES_type.GOLD, 9)]);
        tooltip.SetActive(true, top: false, reward: true);

        var rows = tooltip.holder.GetAllInChildren<PreviewReward>(includeInactive: false);
        Assert.Equal(["x7", "x9"], rows.Select(row => row.txtCount.text));
        // The row that isn't needed is switched off and kept as a child, so the holder still has
        // three.
        Assert.Equal(3, tooltip.holder.Children.Count);
    }

    [Fact]
    public void A_list_filters_its_rows_and_uses_them_again()
    {
        using var game = new GameRun();
        var list = Template.Parse("""<object rect="fill"><ListResUI resPf="ui/rewards/resource-row" isOffOnNotData="true" /></object>""")
            .Spawn<ListResUI>(UIManager.Instance.popupHolder);

        list.Init(Gift);
        Assert.Equal(["x100", "x2", "0h:30m"], Shown().Select(look => look.TextValue!.text));
        Assert.Same(DataManager.Instance.GetInfoResource(RES_type.HINT).icon, Shown()[1].Icon!.sprite);

        list.onlyType = [RES_type.HINT];
        // With isAnim the rows appear a moment later, so the list is empty right after Init and
        // holds the one matching row after 0.1 seconds.
        list.Init(Gift[..2], isAnim: true);
        Assert.Empty(Shown());
        game.Run(0.1f);
        Assert.Equal("x2", Assert.Single(Shown()).TextValue!.text);

        // Gold alone doesn't pass the filter for hints, so nothing is left to show. isOffOnNotData
        // then switches the whole list off, but its three rows stay in ListRes for the next Init.
        list.Init(Gift[..1]);
        Assert.Equal((3, false), (list.ListRes.Count, list.Object.IsActive));

        // Searches afresh at each call and skips inactive rows, so it reflects the latest Init.
        List<ResUIBase> Shown() => list.Object.GetAllInChildren<ResUIBase>(includeInactive: false);
    }

    [Fact]
    public void A_preview_bubble_stays_on_the_screen_until_any_press()
    {
        const string Bubble = """
            <object rect="fill">
              <GroupResUI holder="list" lists="list" />
              <object name="list" rect="center 0 0 600 200"><ListResUI resPf="ui/rewards/resource-row" /></object>
            </object>
            """;
        using var game = new GameRun();
        var bubble = Template.Parse(Bubble).Spawn<GroupResUI>(UIManager.Instance.popupHolder);

        bubble.Show(Street.Home.settingBtn.Object, new(0, 150), Gift);
        game.Run(0.3f);
        // The bubble is 600 by 200, so a centre 300 and 100 in from the far corner means it was
        // pushed back until it just touches both edges.
        Assert.True(Vector2.Distance(Screen.Size - new Vector2(300, 100), Canvas.ScreenPointOf(bubble.holder.Object)) < 1);
        Assert.Equal(3, bubble.lists[0].ListRes.Count);

        // The press lands near the opposite corner, away from the bubble, and must still close it.
        game.Host.Tap(Vector2.One);
        Assert.False(bubble.Object.IsActive);
    }

    [Fact]
    public void A_long_list_keeps_rows_in_view_to_its_end()
    {
        const string List = """
            <object rect="center 0 0 400 500">
              <InfiniteScrollView scrollRect="." content="rows" rowTemplate="test/row" />
              <ScrollView content="rows" vertical="true" />
              <object name="rows" pivot="0.5 0" rect="bottom-row 0 0" />
            </object>
            """;
        // Rows are 100 high in a view of 500, so about five fit at once.
        const string Row = """<object rect="bottom 0 0 400 100"><ScrollItem /></object>""";
        using var game = new GameRun(new() { Templates = { ["test/row"] = Row } });
        var list = Template.Parse(List).Spawn<InfiniteScrollView>(UIManager.Instance.popupHolder);
        game.Run(0.1f);

        foreach (var position in (float[])[0, 0.5f, 1])
        {
            list.scrollRect.VerticalPosition = position;
            game.Run(0.1f);

            var view = list.scrollRect.Viewport.WorldArea;
            // A row counts when its position lies in the view. One sitting on the edge may fall on
            // either side, hence four or five.
            Assert.InRange(list.content.Object.Children.Count(row => row.IsActive && view.Contains(row.Position.XY())), 4, 5);
        }

        // The number of row objects is still ten after scrolling from end to end, so rows are
        // moved instead of added.
        Assert.Equal(10, list.content.Object.Children.Count);
    }
}
