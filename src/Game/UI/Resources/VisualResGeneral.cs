namespace Nookery.Game;

/// <summary>Shows the sprites that a resource brings, else those that it names by number, else those of its kind.</summary>
public class VisualResGeneral : VisualResUIBase
{
    public Image? bg;
    public Image? icon;
    public bool setNativeSize;

    public override Image? BG { get => bg; set => bg = value; }

    public override Image? Icon { get => icon; set => icon = value; }

    public override void Init(DataResource? type, Sprite? bgDf, Sprite? iconDf, bool star)
    {
        if (type is not { dataTypeResource: { } kind })
            return;

        var table = DB_SpriteResourceSO.Instance;
        Show(bg, bgDf ?? (type.GetIdBg() >= 1 ? table.GetBg(type.GetIdBg()) : table.GetBg(kind)));
        Show(icon, iconDf ?? (type.GetIdIcon() >= 1 ? table.GetIcon(type.GetIdIcon()) : table.GetIcon(kind)));
        if (setNativeSize)
            icon?.UseNativeSize();
    }

    static void Show(Image? image, Sprite? sprite)
    {
        // An image without a sprite would be a white box.
        image?.sprite = sprite;
        image?.Enabled = sprite is not null;
    }
}
