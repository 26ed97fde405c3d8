/*
 * Tests the shared building blocks under the game: singletons, pools, observers, countdowns,
 * calendar arithmetic, text helpers, sorting, geometry and event dispatch. Scene objects are made
 * by hand, so the host is given no content. Where time matters, a test runs the host for a set
 * span or sets the clock itself. Lasting and Doorbell, declared at the end, are minimal subclasses
 * that give the generic base classes something to work on.
 */
using Nookery.Game.master;
using R3;

namespace Nookery.Game.Tests;

public sealed class FrameworkTests : IDisposable
{
    readonly GameHost host = new(new() { Assemblies = [typeof(DataManager).Assembly, typeof(FrameworkTests).Assembly] });

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_singleton_is_the_copy_created_last_and_never_a_destroyed_one()
    {
        var (first, second) = (new SceneObject("a").Add<TessTime>(), new SceneObject("b").Add<TessTime>());
        Assert.Same(second, TessTime.Instance);

        second.Object.Destroy();
        // The earlier copy was not forgotten when the second took over, so it steps back in.
        Assert.Same(first, TessTime.Instance);

        first.Object.Destroy();
        Assert.Null(TessTime.Current);
    }

    [Fact]
    public void A_lasting_manager_destroys_a_second_copy()
    {
        var (first, second) = (new SceneObject("a").Add<Lasting>(), new SceneObject("b").Add<Lasting>());
        // The reverse of the plain singleton: here the first copy stays and the newcomer is
        // destroyed.
        Assert.Equal((true, true), (first.Object.SurvivesScenes, second.IsDestroyed));
        Assert.Same(first, Lasting.Instance);
    }

    [Fact]
    public void A_pool_fills_up_hands_out_the_longest_idle_and_trims_when_asked()
    {
        var pool = new SceneObject("pool").Add<PoolT<TessTime>>();
        (pool.sourceTemplate, pool.limit, pool.numOfInit) = (new SceneObject("source").Add<TessTime>(), 3, 1);
        pool.ResetPool(isResetDefault: true);
        var made = pool.Object.GetAllInChildren<TessTime>();
        var taken = Enumerable.Range(0, 4).Select(_ => pool.GetPoolObject()).ToList();
        // Three of the copies handed out are those the reset had made, in the same order. The
        // fourth goes beyond the limit of 3 and is a copy of its own.
        Assert.Equal(made, taken[..3]);
        Assert.All(taken, copy => Assert.True(copy.Object.IsActive));

        taken.ForEach(copy => pool.Remove(copy));
        pool.ResetPool(isResetDefault: true);
        // Of the four returned copies the reset destroys the three returned first and keeps the
        // last.
        Assert.Equal([true, true, true, false], taken.Select(copy => copy.IsDestroyed));
    }

    [Fact]
    public void A_subscriber_hears_the_last_value_and_repeats_and_a_faulty_one_harms_nobody()
    {
        host.ExpectsErrors = true;
        List<object?> heard = [];
        Observer.Notify(ObserverName.gold_change, 1);
        // A value has already been posted, so this subscriber throws at once on the replay and
        // again on the forced repeat, which makes the two errors counted below.
        using var faulty = Observer.GetObservable(ObserverName.gold_change).Subscribe(_ => throw new InvalidOperationException());
        // 99 is for a subject without a value. As 1 was posted before, 1 is heard instead.
        using var sound = Observer.GetObservable(ObserverName.gold_change, 99).Subscribe(heard.Add);
        Observer.Notify(ObserverName.gold_change, 1);
        // The value is unchanged and not forced, so nobody hears it. That leaves the replay and
        // one repeat in heard.
        Observer.Notify(ObserverName.gold_change, 1, force: false);

        Assert.Equal([1, 1], heard);
        Assert.Equal(2, Log.TakeErrors().Count);
    }

    [Fact]
    public void Countdowns_pause_cancel_are_reused_and_outlive_a_faulty_neighbour()
    {
        host.ExpectsErrors = true;
        var heard = "";
        // The faulty countdown comes first, so its exception would stop the one behind it if it
        // were not caught.
        Helper.CreateCounter(0, () => throw new InvalidOperationException());
        Helper.CreateCounter(0, () => heard += "at once ");
        var paused = Helper.CreateCounter(1, () => heard += "late ");
        Helper.CreateCounter(0.5f, () => heard += "cancelled ").Cancel();
        paused.IsPause = true;
        host.Step();
        Assert.Equal("at once ", heard);

        // Five seconds would finish the paused countdown several times over if it still counted.
        host.Run(5);
        paused.IsPause = false;
        Helper.CreateCounter(0.5f, () => Helper.CreateCounter(1, () => heard += "again"));
        // The paused countdown still needs its full second. The nested one starts at 0.5 s and
        // ends at 1.5 s, so "late" comes before "again" and both fit into 1.6 s.
        host.Run(1.6f);
        Assert.Equal("at once late again", heard);
    }

    /// <summary>
    /// 16 February 2026 is a Monday, which begins a new week; the 9th to the 15th is one week. A
    /// clock set back turns nothing. In zone 7, 20:00 and 01:00 UTC are 03:00 and 08:00 of the same
    /// day, while 16:00 and 18:00 on 31 May fall on either side of midnight, with Monday 1 June
    /// beyond it.
    /// </summary>
    [Theory]
    [InlineData("2026-02-15 23:59:59.999", "2026-02-16 00:00", 0, "day week")]
    [InlineData("2026-02-09 00:00", "2026-02-15 23:00", 0, "day")]
    [InlineData("2025-12-31 10:00", "2026-01-01 10:00", 0, "day month year")]
    [InlineData("2026-02-20 10:00", "2026-02-10 10:00", 0, "")]
    [InlineData("2026-02-15 20:00", "2026-02-16 01:00", 7, "")]
    [InlineData("2026-05-31 16:00", "2026-05-31 18:00", 7, "day week month")]
    public void The_calendar_turns_in_the_players_own_zone(string then, string now, int zone, string turned)
    {
        (Time.UtcNow, Time.Zone) = (DateTime.Parse(now), TimeZoneInfo.CreateCustomTimeZone("test", TimeSpan.FromHours(zone), "", ""));
        var (clock, stamp) = (new SceneObject("clock").Add<TessTime>(), Stamp(then));
        string[] names = ["day", "week", "month", "year"];
        bool[] local = [clock.IsNewDay(stamp), clock.IsNewWeek(stamp), clock.IsNewMonth(stamp), clock.IsNewYear(stamp)];
        bool[] utc = [TimeHelper.IsNewDay(stamp), TimeHelper.IsNewWeek(stamp), TimeHelper.IsNewMonth(stamp), TimeHelper.IsNewYear(stamp)];

        Assert.Equal(turned, string.Join(' ', names.Where((_, i) => local[i])));
        // TimeHelper's own versions reckon in UTC, so they are compared only where the zone is 0.
        Assert.True(zone != 0 || local.SequenceEqual(utc));
    }

    [Fact]
    public void Weeks_and_months_begin_and_end_where_the_calendar_says()
    {
        // 2028 is a leap year, and a month ends with its last millisecond. StartOfWeek moves the
        // date alone: Sunday the 15th at noon becomes Monday the 9th at noon.
        Assert.Equal(Stamp("2028-02-29 23:59:59.999"), TimeHelper.EndOfMonth(Stamp("2028-02-10 12:00")));
        Assert.Equal(Stamp("2026-02-09 12:00"), TimeHelper.StartOfWeek(Stamp("2026-02-15 12:00"), DayOfWeek.Monday));
    }

    /// <summary>
    /// 999,999 becomes 999K and not 1000K, as the rest is cut off. Four digits stay whole, and a
    /// negative amount is written out in full.
    /// </summary>
    [Theory, InlineData(9999, "9999"), InlineData(999_999, "999K"), InlineData(1_999_999, "1M"), InlineData(-50_000, "-50000")]
    public void Large_amounts_are_cut_and_never_rounded_up(long amount, string text) =>
        Assert.Equal(text, Helper.ConvertMoneyToString(amount));

    /// <summary>
    /// A run of capitals is one word, except that its last letter opens the next word when a small
    /// one follows: HTML and Parser, but ID in one piece.
    /// </summary>
    [Theory, InlineData("HTMLParser", "html_parser"), InlineData("userID", "user_id"), InlineData("WeeklySubPack", "weekly_sub_pack")]
    public void Names_break_at_their_words(string name, string broken) => Assert.Equal(broken, Helper.ToSnakeCase(name));

    /// <summary>
    /// Letters of other scripts pass. A space in front, a line break at the end and markup are
    /// refused.
    /// </summary>
    [Theory, InlineData("Anne-Marie O'Neil", true), InlineData("สมชาย", true), InlineData(" Ann", false), InlineData("Ann\n", false)]
    [InlineData("<color=#F00>", false)]
    public void A_name_is_letters_and_a_few_signs(string name, bool isValid) => Assert.Equal(isValid, MasterHelper.ValidateName(name));

    [Fact]
    public void Values_are_picked_out_of_JSON_text()
    {
        const string Text = """{"user":{"name":"Ann, B","rank": 5},"rank":9,"far" :1}""";

        // The comma inside the quotes does not end the name, and the first of the two ranks wins.
        // "far" has a space before its colon and is not found, which gives the default 0.
        Assert.Equal(("Ann, B", 5, 0), (Helper.GetValue(Text, "name"), Helper.GetValue<int>(Text, "rank"),
            Helper.GetValue<int>(Text, "far")));
    }

    [Fact]
    public void Sorting_undoes_a_shuffle_that_keeps_to_its_range()
    {
        // Halving puts each number in twice, so the sort also has to cope with equal neighbours.
        List<int> sorted = [.. Enumerable.Range(0, 60).Select(number => number / 2)];
        List<int> list = [.. sorted];
        // Shuffles from index 10 on. The end, 999, lies far beyond the 60 entries and must be cut
        // to the list.
        list.Shuffle(10, 999);
        Assert.Equal(sorted[..10], list[..10]);
        Assert.NotEqual(sorted, list);

        SortCtrl.Sort(list, (first, second) => first <= second);
        Assert.Equal(sorted, list);
    }

    [Fact]
    public void Boxes_turn_and_quadrangles_know_their_inside()
    {
        var turned = new Bounds(new(1, 1, 0), new(4, 2, 0)).RotateBounds(90, Vector3.Zero);
        // A quarter turn about the origin takes the centre (1, 1) to (-1, 1) and swaps width and
        // height, 4 by 2 becoming 2 by 4.
        Assert.True(Vector3.Distance(turned.Center, new(-1, 1, 0)) + Vector3.Distance(turned.Size, new(2, 4, 0)) < 1e-4);

        var diamond = new Quadrangle(new(3, 3));
        // The distances from the centre along both axes add up to 0, 0.8, 1.2 and 2. The first two
        // lie within the slanted edges and the others outside.
        Vector2[] points = [new(3, 3), new(3.4f, 2.6f), new(3.6f, 3.6f), new(5, 3)];
        Assert.Equal([true, true, false, false], points.Select(diamond.IsContains));
    }

    [Fact]
    public void A_list_of_copies_grows_is_reused_and_hides_its_spares()
    {
        var holder = new SceneObject("holder");
        var template = new SceneObject("row").Add<TessTime>();
        List<TessTime> rows = [];
        // The same rows list is passed each time: one copy, then two more, then the third is left
        // over, hidden but not destroyed.
        foreach (var count in new[] { 1, 3, 2 })
            MasterHelper.InitListObj(count, template, rows, holder, (row, _) => row.Object.SetActive(true));

        Assert.Equal([true, true, false], holder.GetAllInChildren<TessTime>().Select(row => row.Object.IsActive));
    }

    [Fact]
    public void A_post_calls_the_listeners_that_were_there_when_it_began()
    {
        var heard = "";
        Doorbell.Instance.RegisterListener("ring", Once);
        // Once takes itself off and adds another listener while this post is running. The new one
        // must not hear the 1.
        Doorbell.Instance.PostEvent("ring", 1);
        // Nobody listens to "knock", so this post is silent and shows that keys are kept apart.
        Doorbell.Instance.PostEvent("knock", 2);
        Doorbell.Instance.PostEvent("ring", 3);
        Assert.Equal("once 1, later 3", heard);

        void Once(int number)
        {
            heard += $"once {number}, ";
            Doorbell.Instance.RemoveListener("ring", Once);
            Doorbell.Instance.RegisterListener("ring", next => heard += $"later {next}");
        }
    }

    /// <summary>
    /// The text is taken as it stands, with no zone applied, so the results do not depend on the
    /// machine's own zone.
    /// </summary>
    static long Stamp(string date) => TimeHelper.TicksToTimestamp(DateTime.Parse(date).Ticks);

    sealed class Lasting : SingletonDDOL<Lasting>;

    sealed class Doorbell : EventDispatcherBase<Doorbell, string, int>;
}
