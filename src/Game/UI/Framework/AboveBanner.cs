namespace Nookery.Game;

/// <summary>Stretches a child of the canvas over all that the banner leaves of the screen.</summary>
public sealed class AboveBanner : Layout
{
    /// <summary>Where too little is left for what was made for the lowest screen, everything is drawn smaller.</summary>
    public bool shrinks;

    /// <summary>Lies where the banner does while room is made for one, so that no gap shows before it has loaded.</summary>
    public SceneObject? bed;

    static float Share => SafeArea.Current?.GetHeightBanner() ?? 0;

    protected override void NoteInputs(LayoutInputs inputs)
    {
        inputs.Note(Share);
        inputs.Note(Screen.Height);
    }

    protected override void Arrange()
    {
        var room = Screen.Size * new Vector2(1, 1 - Share);
        var scale = shrinks ? MathF.Min(1, room.Y / Screen.MinHeight) : 1;
        var beyond = room * (1 / scale - 1) / 2;

        (Rect.anchorMin, Rect.anchorMax) = (new(0, Share), Vector2.One);
        Rect.SetOffsets(-beyond, beyond);
        Object.LocalScale = new(scale, scale, 1);

        bed?.SetActive(Share > 0);
        bed?.Rect!.anchorMax = new(1, Share);
    }
}
