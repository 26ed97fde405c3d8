namespace Nookery.Game;

/// <summary>The picture of a row of hearts, which keeps the sprites of its template.</summary>
public sealed class VisualResHeart : VisualResUIBase
{
    public Image? bg;
    public Image? icon;

    public override Image? BG { get => bg; set => bg = value; }

    public override Image? Icon { get => icon; set => icon = value; }

    public override void Init(DataResource? type, Sprite? bgDf, Sprite? iconDf, bool star) { }
}
