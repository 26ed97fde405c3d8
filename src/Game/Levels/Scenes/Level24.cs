namespace Nookery.Game;

/// <summary>The pizza box opens.</summary>
public sealed class Level24 : Phase
{
    const string Opening = "3_open";

    /// <summary>The shut box, which stands in for the figure until the scene begins.</summary>
    public SpriteRenderer spriteRenderer;

    public Skeleton pizza;

    public override void Declare(Needs needs) => needs.Figure(pizza).Clips(Opening);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        pizza.Object.SetActive(false);
    }

    public override void Begin()
    {
        base.Begin();
        spriteRenderer.Enabled = false;
        pizza.Show(Opening, mix: 0).Then(OnWin);
    }

    public override void OnWin()
    {
        base.OnWin();
        pizza.sortingLayer = SortingLayer.Default;
    }
}
