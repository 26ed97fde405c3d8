namespace Nookery.Engine;

/// <summary>The game's own upright screen, 1080 wide and 1920 to 2400 high in any window. Its origin is the lower left corner.</summary>
public static class Screen
{
    public const int Width = 1080;
    public const int MinHeight = 1920;
    public const int MaxHeight = 2400;

    public static event Action? Resized;

    public static int Height { get; private set; } = MinHeight;
    public static Vector2 Size => new(Width, Height);
    public static float Aspect => (float)Width / Height;

    /// <summary>Where the screen stands in the window, in the window's real pixels.</summary>
    public static Rect Viewport { get; private set; } = new(0, 0, Width, MinHeight);

    /// <summary>Real pixels for each pixel of the screen.</summary>
    public static float Density => Viewport.Width / Width;

    /// <summary>What a notch or a system bar hides: left, bottom, right, top. Nothing on a desktop.</summary>
    public static Vector4 Insets { get; set; }

    public static Rect SafeArea => Rect.Between(new(Insets.X, Insets.Y), Size - new Vector2(Insets.Z, Insets.W));

    public static int FrameCap { get; set; } = 60;

    /// <summary>Below 1, the picture is painted with fewer pixels and stretched: for weak machines.</summary>
    public static float PictureScale { get; set; } = 1;

    public static bool StaysAwake { get; set; }

    /// <summary>Set by a window: paints the scene as it stands.</summary>
    public static Func<Texture>? Photographer { get; set; }

    /// <summary>A screenshot, of the screen's own size. Without a window it is clear.</summary>
    public static Texture Capture() => Photographer?.Invoke() ?? new(Width, Height);

    /// <summary>Follows a window of the given size in real pixels.</summary>
    public static void Fit(int windowWidth, int windowHeight)
    {
        if (windowWidth <= 0 || windowHeight <= 0)
            return;

        var before = Height;
        var window = new Vector2(windowWidth, windowHeight);
        Height = Math.Clamp((int)MathF.Round(Width * window.Y / window.X), MinHeight, MaxHeight);

        var size = Vector2.Round(Size * MathF.Min(window.X / Width, window.Y / Height));
        Viewport = new(Vector2.Round((window - size) / 2), size);
        if (Height != before)
            Log.Guard(Resized);
    }

    /// <summary>A real pixel of the window, counted from its upper left corner, as a point of the screen.</summary>
    public static Vector2 FromWindow(Vector2 pixel) => new Vector2(pixel.X - Viewport.X, Viewport.Max.Y - pixel.Y) / Density;
}
