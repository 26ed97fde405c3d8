namespace Nookery.Game;

/// <summary>A column of side buttons that shrinks as a whole when more of them show than its height can hold.</summary>
public sealed class SideRail : ColumnLayout
{
    /// <summary>The rail on the other side. The two shrink together, so that their buttons stay alike and level.</summary>
    public SideRail opposite;

    float fit = 1;

    protected override void OnArranged()
    {
        fit = Math.Min(1, Rect.Extent.Y / Math.Max(1, PreferredSize.Y));
        Object.LocalScale = opposite.Object.LocalScale = new(Math.Min(fit, opposite.fit));
    }
}
