/*
 * Fades out pen and book together once both are placed, in either order, then shows the writing
 * figure.
 */
namespace Nookery.Game;

/// <summary>Pen and book fade into a book that writes itself.</summary>
public sealed class Level9 : TwoPlacementGate, IRoomScript
{
    const string Writing = "35_fall";

    public Skeleton bookAnim;
    public SpriteRenderer pen;
    public SpriteRenderer book;

    public void Declare(Needs needs)
    {
        needs.Reaction(PlacePen).By(pen.Get<Item>());
        needs.Reaction(PlaceBook).By(book.Get<Item>());
        needs.Figure(bookAnim).Clips(Writing);
    }

    public void PlacePen() => PlaceFirst();

    public void PlaceBook() => PlaceSecond();

    protected override void React()
    {
        book.FadeTo(0, 1);
        // Both fades last one second, so waiting for the pen's alone is enough to start the
        // figure.
        pen.FadeTo(0, 1).Then(() => bookAnim.Show(Writing));
    }
}
