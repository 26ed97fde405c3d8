/*
 * Checks where layouts put their children, when they pass again and when they rest. Tests spawn a
 * box with a layout through Show, which steps one frame, and compare each child's middle and size
 * as text from Describe. Most of them use the same three children, a and c of equal size and b
 * larger, so that order and alignment show in the numbers.
 */
namespace Nookery.Engine.Tests;

public class LayoutTests : CanvasStage
{
    const string Three = """
        <object name="a" rect="center 0 0 100 40" />
        <object name="b" rect="center 0 0 200 60" />
        <object name="c" rect="center 0 0 100 40" />
        """;

    /// <summary>
    /// In the first row the children and gaps take 420 of 600, so a starts at -210 and its middle
    /// is -160. Filling with gaps of 30 leaves (600 - 60) / 3 = 180 each. Cells of 250 fit twice
    /// into 600, so the third wraps to the next row.
    /// </summary>
    [Theory]
    [InlineData("""<RowLayout spacing="10" />""", "-160 0 100 40, 0 0 200 60, 160 0 100 40")]
    [InlineData("""<RowLayout align="TopLeft" padding="20 10 0 0" reversed="true" />""", "70 170 100 40, -80 160 200 60, -230 170 100 40")]
    [InlineData("""<RowLayout childWidth="Fill" childHeight="Fill" spacing="30" />""", "-210 0 180 400, 0 0 180 400, 210 0 180 400")]
    [InlineData("""<ColumnLayout align="BottomRight" spacing="5" />""", "250 -70 100 40, 200 -125 200 60, 250 -180 100 40")]
    [InlineData("""<GridLayout cellSize="250 100" spacing="20 20" />""", "-135 60 250 100, 135 60 250 100, -135 -60 250 100")]
    [InlineData("""<GridLayout columns="2" alignsLastRow="true" />""", "-50 50 100 100, 50 50 100 100, 0 -50 100 100")]
    [InlineData("""<GridLayout rows="1" align="Left" />""", "-250 0 100 100, -150 0 100 100, -50 0 100 100")]
    public void Children_are_placed_and_sized(string layout, string expected)
    {
        Show($"""<object name="box" rect="center 0 0 600 400">{layout}{Three}</object>""");

        Assert.Equal(expected, string.Join(", ", "abc".Select(name => Describe($"box/{name}"))));
    }

    [Fact]
    public void A_wish_for_width_is_granted_before_the_rest_is_shared()
    {
        Show($"""<object name="box" rect="center 0 0 600 400"><RowLayout childWidth="Fill" />{Three}</object>""");

        Find("box/a").Add<LayoutSize>().preferredWidth = 150;
        Find("box/c").Add<LayoutSize>().ignored = true;
        Host.Step();

        // With c ignored, a is granted its 150 first and the remaining 450 are halved: 150 + 225 =
        // 375 for a, 225 for b.
        Assert.Equal(375, Get<CanvasRect>("box/a").Extent.X);
        Assert.Equal(225, Get<CanvasRect>("box/b").Extent.X);
    }

    [Fact]
    public void Nested_layouts_settle_at_once_when_they_are_told_to()
    {
        Show($"""
            <object name="box" rect="center 0 0 10 10">
              <ColumnLayout padding="5 5 5 5" childWidth="Preferred" childHeight="Preferred" /><FitToContent width="true" height="true" />
              <object name="row" rect="center 0 0 1 1"><RowLayout />{Three}</object>
            </object>
            """);
        // The row is 400 × 60, and the padding adds 5 on each side.
        Assert.Equal("0 0 410 70", Describe("box"));

        Find("box/row/b").SetActive(false);
        // No frame is stepped after hiding b, so this call alone must settle the inner row before
        // the box that fits around it.
        Layout.Now(Find("box"));

        Assert.Equal("0 0 210 50", Describe("box"));
        Assert.Equal("50 0 100 40", Describe("box/row/c"));
    }

    [Fact]
    public void A_settled_layout_rests_and_leaves_a_sliding_child_alone()
    {
        Show($"""<object name="box" rect="center 0 0 600 400">{Three}</object>""");
        var grid = Find("box").Add<TighteningGrid>();
        Host.Step();
        // Three cells of 100 overlapping by 20 span 260, from -130 to 130, which puts the middle
        // of c at 80.
        Assert.Equal("80 0 100 100", Describe("box/c"));
        var passes = grid.Passes;

        Get<CanvasRect>("box/c").position += new Vector2(70, 0);
        Host.Run(0.1f);

        // Moving a child by hand must neither start a new pass nor be undone by one.
        Assert.Equal(passes, grid.Passes);
        Assert.Equal("150 0 100 100", Describe("box/c"));
    }

    /// <summary>
    /// Changes its own spacing at the end of a pass. The first change must lead to another
    /// arrangement, but setting the same value again must not, or the passes would never stop.
    /// </summary>
    sealed class TighteningGrid : GridLayout
    {
        public int Passes { get; private set; }

        protected override void OnArranged()
        {
            Passes++;
            spacing = new Vector2(-20, 0);
        }
    }
}
