namespace Nookery.Game;

/// <summary>A column of side buttons that shrinks as a whole when more of them show than its height can hold.</summary>
public sealed class SideRail : ColumnLayout
{
    protected override void OnArranged() => Object.LocalScale = new(Math.Min(1, Rect.Extent.Y / Math.Max(1, PreferredSize.Y)));
}
