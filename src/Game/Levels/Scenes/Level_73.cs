namespace Nookery.Game;

/// <summary>The front of the doll's house swings open, over everything at first and behind the items afterwards.</summary>
public sealed class Level_73 : Phase
{
    /// <summary>The picture of the shut front, which the figure replaces.</summary>
    public SpriteRenderer shut;

    public Skeleton anim;
    public string animName;

    /// <summary>The figure's sorting order while it moves, and afterwards.</summary>
    public List<int> sortLayerItem = [];

    /// <summary>The rooms behind the front.</summary>
    public SpriteRenderer bg;

    public int sortLayerBG;

    public override void Declare(Needs needs)
    {
        needs.Figure(anim).Clips(animName);
        needs.Exactly(2, sortLayerItem);
    }

    public override void Begin()
    {
        base.Begin();
        bg.sortingOrder = sortLayerBG;
        shut.Enabled = false;
        anim.SetSorting(SortingLayer.Default, sortLayerItem[0]);
        anim.Show(animName, mix: 0).Then(() =>
        {
            OnWin();
            anim.SetSorting(SortingLayer.Default, sortLayerItem[1]);
        });
    }
}
