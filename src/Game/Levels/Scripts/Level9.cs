namespace Nookery.Game;

/// <summary>Pen and book fade into a book that writes itself.</summary>
public sealed class Level9 : TwoPlacementGate
{
    public Skeleton bookAnim;
    public SpriteRenderer pen;
    public SpriteRenderer book;

    public void PlacePen() => PlaceFirst();

    public void PlaceBook() => PlaceSecond();

    protected override void React()
    {
        book.FadeTo(0, 1);
        pen.FadeTo(0, 1).Then(() => bookAnim.Show("35_fall"));
    }
}
