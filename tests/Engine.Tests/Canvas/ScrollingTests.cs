/*
 * Drags, flings and wheels through a 3000 high column seen in a 1000 high view, and checks where
 * the content comes to rest. The tests lay the column out through ShowColumn, move the pointer
 * with the helpers of CanvasStage and read the outcome mostly through Scrolled. The card starts in
 * the middle of the view, so a press at 0, 0 lands on it. One test fills the card with a carousel
 * to see which of the two takes a swipe.
 */
namespace Nookery.Engine.Tests;

public class ScrollingTests : CanvasStage
{
    const string Column = """
        <object name="view" rect="center 0 0 600 1000">
          <ScrollView content="view/content" vertical="true" />
          <object name="content" rect="top 0 -1500 600 3000">
            <object name="card" rect="top 0 -500 600 300">{0}</object>
          </object>
        </object>
        """;

    const string Pages = """
        <Carousel content="view/content/card" />
        <object name="a" rect="fill" /><object name="b" rect="fill" /><object name="c" rect="fill" />
        """;

    ScrollView View => Get<ScrollView>("view");

    /// <summary>
    /// Units travelled from the top. VerticalPosition falls from 1 at the top to 0 at the end over
    /// 3000 - 1000 = 2000 units, so this holds only while the content is 3000 high.
    /// </summary>
    float Scrolled => (1 - View.VerticalPosition) * 2000;

    [Fact]
    public void Content_follows_the_finger_and_stays_where_it_was_held_still()
    {
        ShowColumn();
        var told = Vector2.Zero;
        View.onScrolled.Add(position => told = position);

        Press(0, -300);
        Move(80, 100);
        // Holding still for half a second lets the speed of the finger die away, so that the
        // release does not fling the content beyond 400.
        Host.Run(0.5f);
        Host.Release();
        Host.Run(1);

        Assert.Equal(400, Scrolled, 1f);
        Assert.Equal(0.8f, told.Y, 0.001f);
        Assert.Equal(0, View.content.position.X);
    }

    [Fact]
    public void A_flung_content_glides_until_it_is_caught()
    {
        ShowColumn();

        Swipe(0, -100, 0, 100, frames: 10);
        Host.Run(0.2f);
        Press(0, 0);
        var caught = Scrolled;
        Host.Run(0.5f);

        // The finger itself accounts for 200, so at least 130 must come from gliding before the
        // catch.
        Assert.InRange(caught, 330, 450);
        Assert.Equal(caught, Scrolled);
    }

    [Theory]
    [InlineData(true, -150, -50)]
    [InlineData(false, -0.1f, 0.1f)]
    public void Pulling_past_the_end_gives_way_only_when_it_is_elastic(bool elastic, float least, float most)
    {
        ShowColumn();
        View.elastic = elastic;

        Press(0, 200);
        Move(0, -100);
        // The finger pulls 300 past the start. An elastic view gives way by 50 to 150 of that, a
        // stiff one by nothing.
        Assert.InRange(Scrolled, least, most);

        Host.Run(0.3f);
        Host.Release();
        Host.Run(1);
        Assert.Equal(0, Scrolled, 0.1f);
    }

    [Fact]
    public void The_wheel_scrolls_and_stops_at_the_end()
    {
        ShowColumn();

        Move(0, 0);
        Input.FeedWheel(-2);
        Host.Run(1);
        Assert.Equal(320, Scrolled, 0.1f);

        // Two notches made 320, so nine the other way would overshoot the start by 1120.
        Input.FeedWheel(9);
        Host.Run(1);
        Assert.Equal(0, Scrolled, 0.1f);
    }

    [Fact]
    public void Content_that_grows_keeps_its_start_in_view_and_a_part_can_be_brought_to_the_middle()
    {
        ShowColumn();
        var card = Find("view/content/card").Rect!;

        View.content.Extent = new(600, 5000);
        Assert.Equal(1, View.VerticalPosition);

        // The card's centre is now 2200 below the content's top and the view's middle is 500 below
        // its own, so the content has to travel 1700 of its new 4000.
        card.position = new(0, -2200);
        View.ScrollPosition = View.PositionOf(card);
        Assert.Equal("0 0 600 300", Describe("view/content/card"));
    }

    [Fact]
    public void A_child_forwards_its_drag_and_takes_it_back()
    {
        ShowColumn("<Image />");
        var card = Listen("view/content/card");
        card.Dragged = pointer =>
        {
            View.OnBeginDrag(pointer);
            View.OnDrag(pointer);
        };

        Press(0, 0);
        Move(0, 100);
        // Once the drag is stopped and ended, the late OnDrag must change nothing: the column
        // stays at the 100 of the first move instead of going to 300.
        card.Dragged = pointer =>
        {
            View.Stop();
            View.OnEndDrag(pointer);
            View.OnDrag(pointer);
        };
        Move(0, 300);
        Host.Release();
        Host.Run(1);

        Assert.Equal(100, Scrolled, 0.1f);
    }

    [Fact]
    public void A_carousel_in_a_column_turns_on_sideways_swipes_and_passes_the_others_on()
    {
        ShowColumn(Pages);
        var carousel = Get<Carousel>("view/content/card");
        var chosen = new List<int>();
        carousel.onPageChanged.Add(chosen.Add);

        // The swipe of 40 is too short to turn a page. The next goes back from page 0 and wraps to
        // 2, and the last two go forward to 0 and 1.
        foreach (var way in (int[])[-40, 200, -200, -200])
        {
            Swipe(0, 0, way, 0, frames: 4);
            Host.Run(1);
        }

        Assert.Equal([2, 0, 1], chosen);
        Assert.Equal("0 0 600 300", Describe("view/content/card/b"));
        Assert.Equal(0, Scrolled, 0.1f);

        Swipe(0, 0, 0, 200, frames: 4);
        Assert.True(Scrolled >= 199);
        Assert.Equal(1, carousel.Page);
    }

    void ShowColumn(string card = "") => Show(Column.Replace("{0}", card));
}
