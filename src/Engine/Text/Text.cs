using System.Globalization;
using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>Words in a box, on a canvas or in the room. All its measures are in pixels.</summary>
public class Text : Graphic, IChecked
{
    public float size = 44;

    /// <summary>A text that is too large for its box shrinks, but not below this. At 0 it never shrinks.</summary>
    public float minSize;

    public FontWeight weight = FontWeight.Bold;
    public Alignment align = Alignment.Center;
    public Capitals capitals;
    public bool wrap = true;
    public float lineSpacing = 1;

    /// <summary>Whether &lt;color=#98F12F&gt;…&lt;/color&gt; colours words. Switch it off for what a player has typed.</summary>
    public bool tags = true;

    /// <summary>A language's own font: a family of the system. Empty, and for letters that it lacks, the shipped one serves.</summary>
    public string font = "";

    /// <summary>How far the outline reaches beyond the letters.</summary>
    public float outline;

    public Color outlineColor = Color.FromBytes(0x7A, 0x4B, 0x35);

    /// <summary>How far the shadow lies below the letters.</summary>
    public float shadow;

    /// <summary>Without one, the shadow has the outline's colour.</summary>
    public Color? shadowColor;

    readonly List<char> written = [];
    readonly ShapedText shaped = new();
    readonly TextLayout layout;
    readonly TextLayout unwrapped;
    readonly TextLayout unshrunk;
    readonly TextPicture picture = new();
    string? writtenString = "";
    string followedKey = "";
    object?[] arguments = [];
    string? translatedInto;
    TextStyle? shapedAs;

    public Text()
    {
        layout = new(shaped);
        unwrapped = new(shaped);
        unshrunk = new(shaped);
        takesTouches = false;
    }

    /// <summary>The words. Setting them in play ends the following of a <see cref="key"/>.</summary>
    [Authored]
    public string text
    {
        get
        {
            Translate();
            return writtenString ??= new(CollectionsMarshal.AsSpan(written));
        }
        set
        {
            SetText(value);
            writtenString = value ?? "";
        }
    }

    /// <summary>While this is not empty, the text shows that key of the language tables, in whichever language is in use.</summary>
    [Authored]
    public string key
    {
        get => followedKey;
        set
        {
            if (value != followedKey)
                (followedKey, translatedInto) = (value ?? "", null);
        }
    }

    /// <summary>What fills the key's placeholder {0}.</summary>
    [Authored]
    public string argument
    {
        get => arguments is [var first, ..] ? Convert.ToString(first, CultureInfo.InvariantCulture) ?? "" : "";
        set => SetKey(key, string.IsNullOrEmpty(value) ? [] : [value]);
    }

    /// <summary>The width of the longest line at full size, were it not wrapped.</summary>
    public float PreferredWidth => Measure(unwrapped, float.PositiveInfinity).X + 2 * outline;

    /// <summary>The height of all lines at full size and at the box's present width.</summary>
    public float PreferredHeight => Measure(unshrunk, Box.Width).Y;

    public override Vector2 PreferredSize => new(PreferredWidth, PreferredHeight);

    /// <summary>Whether the words stay within the box, shrunk if need be, with none torn apart.</summary>
    public bool Fits => Arrange().Fits;

    /// <summary>The size of the letters after shrinking.</summary>
    public float ShownSize => Arrange().Size;

    public int LineCount => Arrange().Lines.Length;

    public override Bounds LocalBounds => Bounds.Of(new Rect(Rect.Area.Min * UnitScale, Rect.Area.Size * UnitScale));

    internal bool LacksFont => shaped.LacksFont;

    Rect Box => new(Rect.Area.X + outline, Rect.Area.Y, Rect.Area.Width - 2 * outline, Rect.Area.Height);

    TextStyle Style => new(weight, font, capitals, tags, Languages.Current);

    float FullSize => Math.Max(1, size);

    // A canvas turns its parts' pixels into units; in the room the text does that itself.
    float UnitScale => Object.GetInParents<Canvas>() is not null ? 1 : 1 / Maths.PixelsPerUnit;

    /// <summary>Sets the words without making a string.</summary>
    public void SetText(ReadOnlySpan<char> words)
    {
        // A template may give both, in any order, and the key wins.
        if (Object.IsLive)
            followedKey = "";

        translatedInto = null;
        Write(words);
    }

    /// <summary>Shows a number without garbage: "N0" gives 1,250.</summary>
    public void SetNumber(long number, ReadOnlySpan<char> format = default)
    {
        Span<char> digits = stackalloc char[64];
        number.TryFormat(digits, out var length, format, CultureInfo.InvariantCulture);
        SetText(digits[..length]);
    }

    /// <summary>Shows seconds as 02:35, or as 1:02:35 from an hour on, without garbage.</summary>
    public void SetClock(long seconds)
    {
        var (minutes, rest) = Math.DivRem(Math.Max(0, seconds), 60);
        var length = 0;
        Span<char> digits = stackalloc char[32];
        if (minutes >= 60)
            (minutes / 60).TryFormat(digits, out length, "0:", CultureInfo.InvariantCulture);

        (minutes % 60 * 100 + rest).TryFormat(digits[length..], out var added, "00:00", CultureInfo.InvariantCulture);
        SetText(digits[..(length + added)]);
    }

    /// <summary>Follows a key of the language tables, with values for its placeholders.</summary>
    public void SetKey(string key, params ReadOnlySpan<object?> values)
    {
        this.key = key;
        if (!values.SequenceEqual(arguments))
            (arguments, translatedInto) = (values.ToArray(), null);
    }

    /// <summary>The width that other words would have in this text's style, on one line at full size.</summary>
    public float WidthOf(ReadOnlySpan<char> words)
    {
        var other = new ShapedText();
        other.Shape(words, Style);
        var line = new TextLayout(other);
        line.Arrange(new(float.PositiveInfinity), FullSize, 0, wrap: false, lineSpacing);
        return line.Extent.X + 2 * outline;
    }

    /// <summary>Where a caret stands before the shown character at the index: a rectangle without width around the object.</summary>
    public Rect CaretAt(int index) => Arrange().CaretAt(index, Box, align);

    /// <summary>The caret index nearest to a point around the object.</summary>
    public int IndexAt(Vector2 point) => Arrange().IndexAt(point, Box, align);

    public override void Draw(DrawList list)
    {
        Arrange();
        var toWorld = Matrix4x4.CreateScale(UnitScale) * Object.ToWorld;
        var pixelsPerUnit = list.Camera.PixelSize.Y / list.Camera.ViewSize.Y * (list.Camera.Target is null ? Screen.Density : 1);
        var scale = new Vector3(toWorld.M21, toWorld.M22, toWorld.M23).Length() * pixelsPerUnit;
        picture.Follow(shaped, layout, Box, align, GlyphAtlas.SizeFor(layout.Size * scale), outline / FullSize);

        // What lies under the letters fades faster than they do, or it would darken them on the way.
        var fade = color.A * color.A * list.Opacity;
        var look = material.Look;
        if (shadow != 0)
        {
            var lowered = Matrix4x4.CreateTranslation(0, -shadow * layout.Size / FullSize, 0) * toWorld;
            picture.DrawOutlines(list, lowered, (shadowColor ?? outlineColor) * new Color(1, 1, 1, fade), look);
        }

        if (outline > 0)
            picture.DrawOutlines(list, toWorld, outlineColor * new Color(1, 1, 1, fade), look);

        picture.DrawLetters(list, toWorld, color, look);
    }

    IEnumerable<string> IChecked.Check() => TextCheck.FaultsOf(this);

    void Write(ReadOnlySpan<char> words)
    {
        if (words.SequenceEqual(CollectionsMarshal.AsSpan(written)))
            return;

        written.Clear();
        written.AddRange(words);
        (writtenString, shapedAs) = (null, null);
    }

    void Translate()
    {
        if (followedKey.Length == 0 || translatedInto == Languages.Current)
            return;

        translatedInto = Languages.Current;
        Write(Languages.Get(followedKey, arguments));
    }

    void Shape()
    {
        Translate();
        if (shapedAs == Style)
            return;

        shapedAs = Style;
        shaped.Shape(CollectionsMarshal.AsSpan(written), Style);
    }

    TextLayout Arrange()
    {
        Shape();
        layout.Arrange(Box.Size, FullSize, minSize, wrap, lineSpacing, even: align.FromTopLeft().X == 0.5f);
        return layout;
    }

    Vector2 Measure(TextLayout lines, float width)
    {
        Shape();
        lines.Arrange(new(width, float.PositiveInfinity), FullSize, 0, wrap, lineSpacing);
        return lines.Extent;
    }
}
