namespace Nookery.Game;

/// <summary>Something to swipe across, with no behaviour of its own.</summary>
public sealed class CutTool : BaseSwipeableObject;
