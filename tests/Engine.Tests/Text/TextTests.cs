/*
 * Checks how a Text breaks, measures, shrinks, translates and draws its words, and what a
 * template's Check says about language keys. The languages come from small files held in memory,
 * and most are empty, so their words fall back to the default ones. Make builds a text in a box of
 * a given width, and the tests then read its measures, its carets or the vertices the host draws.
 * The language is shared by the whole engine, so a switch reaches texts that already exist.
 */
namespace Nookery.Engine.Tests;

public sealed class TextTests : IDisposable
{
    readonly GameHost host = new(new()
    {
        Content = new MemoryContent()
            .Add("Langs/default.text", """{ "level": "Level {0}", "only": "English", "play": "Play" }""")
            .Add("Langs/tr.text", """{ "level": "Seviye {0}" }""")
            .Add("Langs/ru.text", """{ "play": "Начать новую игру" }""")
            .Add("label.template", "<object><param name='key'/><Text key='{key}' wrap='false'/></object>")
            .Add("Langs/vi.text", "{}").Add("Langs/id.text", "{}").Add("Langs/hi.text", "{}").Add("Langs/fil.text", "{}")
            .Add("Langs/th.text", "{}").Add("Langs/es.text", "{}").Add("Langs/pt.text", "{}"),
    });

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("one two three", 200, "one two |three")]
    [InlineData("one\n\ntwo\n", 900, "one\n|\n|two\n|")]
    [InlineData("one one one one", 290, "one one |one one")]
    [InlineData("well-known", 170, "well-|known")]
    [InlineData("mmmmmm", 130, "mmm|mmm")]
    [InlineData("รางวัลของคุณ", 130, "รางวัล|ของ|คุณ")]
    [InlineData("เล่นเกมใหม่", 100, "เล่น|เกม|ใหม่")]
    public void Lines_break_where_a_reader_expects(string words, float width, string lines)
    {
        var text = Make(words, width);
        // Y grows upwards, so a caret lower than the one before it marks the start of a line. The
        // range includes the caret after the last letter, which is how the break after a closing
        // newline is found: "one\n\ntwo\n" breaks at 4, 5 and 9.
        var starts = Enumerable.Range(1, words.Length).Where(i => text.CaretAt(i).Y < text.CaretAt(i - 1).Y);

        // The marks go in from the last to the first, so that an inserted one does not shift the
        // places still to come.
        Assert.Equal(lines, starts.Reverse().Aggregate(words, (marked, index) => marked.Insert(index, "|")));
    }

    [Theory]
    [InlineData("กิ่ง", "กง")]
    [InlineData("क्षत्र", "कषतर")]
    public void Complex_scripts_are_shaped_with_a_real_font(string word, string withoutMarks)
    {
        var text = Make(word);

        // Marks sit on their letters and joined letters close up, so the word may be hardly wider
        // than its bare letters. The lower bound catches a word that was not measured at all.
        Assert.InRange(text.PreferredWidth, 20, Make(withoutMarks).PreferredWidth + 1);
        // Index 1 lies inside a cluster, between a letter and its mark, so a point there must lead
        // to another index.
        Assert.NotEqual(1, text.IndexAt(text.CaretAt(1).Center));
    }

    [Fact]
    public void A_text_shrinks_to_fit_but_not_below_its_minimum()
    {
        var text = Make("Reintentar", 180);
        text.minSize = 20;
        Assert.True(text.Fits);
        Assert.Equal(1, text.LineCount);
        // PreferredWidth is measured at the full size of 44, and width grows with size, so the
        // size that just fits 180 is 44 * 180 / PreferredWidth.
        Assert.Equal(44 * 180 / text.PreferredWidth, text.ShownSize, 0.3);

        // The word needs a size below 40 to fit, so the text stops at 40 and reports that it does
        // not fit.
        text.minSize = 40;
        Assert.False(text.Fits);
        Assert.Equal(40, text.ShownSize);
    }

    [Fact]
    public void A_box_of_the_preferred_size_holds_the_text_on_one_line()
    {
        var text = Make("Tuyệt vời quá!", 100);
        text.outline = 6;
        // The width is set before PreferredSize is read, so the size is not taken while the box is
        // still 100 wide.
        text.Rect.size = new(text.PreferredWidth, 0);
        text.Rect.size = text.PreferredSize;

        Assert.Equal((true, 1), (text.Fits, text.LineCount));
    }

    [Fact]
    public void A_key_follows_the_language_until_words_are_set()
    {
        // The empty text attribute comes after the key and must not count as words of its own. The
        // argument fills the {0} of the language's line.
        var text = Template.Parse("<object><Text argument='7' key='level' text='' capitals='All'/></object>").Spawn<Text>();
        Assert.Equal("Level 7", text.text);

        Languages.Use("tr");
        Assert.Equal("Seviye 7", text.text);
        // Capitals change what is drawn and not what text returns, so they are checked by width.
        // Turkish turns i into a dotted İ, where most languages give I.
        Assert.Equal(Make("SEVİYE 7").PreferredWidth, text.PreferredWidth);
        // A key missing in Turkish is taken from the default language, and one missing there too
        // comes back as itself.
        Assert.Equal(("English", "unknown"), (Languages.Get("only"), Languages.Get("unknown")));

        text.text = "Mine";
        // If the key were still in force, this switch would bring back "Level 7".
        Languages.Use("default");
        Assert.Equal("Mine", text.text);
    }

    /// <summary>
    /// Negative times count as zero. The hours are not padded, but the minutes after them are: 3605
    /// is 1 hour, 0 minutes and 5 seconds.
    /// </summary>
    [Theory]
    [InlineData(-3, "00:00")]
    [InlineData(155, "02:35")]
    [InlineData(3605, "1:00:05")]
    public void A_clock_shows_hours_only_when_there_are_some(long seconds, string shown)
    {
        var text = Make("");
        text.SetClock(seconds);

        Assert.Equal(shown, text.text);
    }

    [Fact]
    public void Tags_colour_letters_over_their_outlines_and_other_brackets_stay()
    {
        new SceneObject("camera").Add<Camera>();
        var text = Make("a <color=#F00>b</color><i");
        (text.outline, text.outlineColor) = (4, Color.Black);
        var corners = host.Draw().Vertices.ToArray();

        // Colours are packed with alpha in the highest byte and red in the lowest, so red is
        // 0xFF0000FF.
        const uint Black = 0xFF000000, White = 0xFFFFFFFF, Red = 0xFF0000FF;
        // Each glyph is a quad of four corners. The tag and the space draw nothing, which leaves
        // a, b, < and i: first their four outlines, then the four letters, so no outline covers a
        // neighbouring letter.
        Assert.Equal([Black, Black, Black, Black, White, Red, White, White], corners.Chunk(4).Select(quad => quad[0].Color));

        // Outside a canvas, 100 pixels are one unit.
        Assert.Equal(text.PreferredWidth / 200, corners.Max(corner => corner.Position.X), 0.06);
    }

    [Fact]
    public void A_running_clock_makes_no_garbage()
    {
        new SceneObject("camera").Add<Camera>();
        var text = Make("");
        long GarbageOfCounting(int from)
        {
            return Garbage.Of(() =>
            {
                for (var second = from; second < from + 100; second++)
                {
                    text.SetClock(second);
                    host.Draw();
                }
            });
        }

        // A first count warms up whatever is made once, so its result is dropped. It shows all ten
        // digits, so the second count needs no new glyph.
        GarbageOfCounting(0);
        Assert.Equal(0, GarbageOfCounting(100));
    }

    [Theory]
    [InlineData("key='play' rect='fill 20'", null)]
    [InlineData("key='plya' rect='fill 20'", "there is no language key \"plya\"")]
    [InlineData("key='play' rect='center 0 0 200 60'", "does not fit its box of 200 x 60 in ru")]
    [InlineData("key='play' active='false'", null, "<RowLayout childWidth='Preferred'/>")]
    [InlineData("key='play' rect='fill'", "200 x 60 in ru", "<GridLayout cellSize='200 60'/>")]
    public void The_check_blames_the_line_that_chose_the_key(string attributes, string? message, string layout = "")
    {
        var problems = Template.Parse($"<object rect='fill'>\n{layout}\n<use template='label' {attributes}/></object>").Check();

        Assert.Equal(message is null ? 0 : 1, problems.Count);
        // Checks nothing when the list is empty, so message is not null where Contains needs it.
        Assert.All(problems, problem => Assert.Equal((3, true), (problem.Line, problem.Message.Contains(message!))));
    }

    /// <summary>
    /// The default width of 900 keeps short words on one line for tests that only measure them.
    /// </summary>
    static Text Make(string words, float width = 900)
    {
        var text = new SceneObject("text").Add<Text>();
        text.Rect.size = new(width, 400);
        text.text = words;
        return text;
    }
}
