using System.Runtime.InteropServices;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Paints the picture that the window would show, without a window or a graphics card.</summary>
public static class Painter
{
    /// <summary>Writes the screen as it stands to a PNG file.</summary>
    public static void SavePng(this GameHost host, string path, float scale = 1)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        File.WriteAllBytes(path, host.Paint(scale).ToPng());
    }

    /// <summary>The screen as it stands; clear where no camera has a background.</summary>
    public static Texture Paint(this GameHost host, float scale = 1) =>
        Paint(host.Draw(), Math.Max(1, (int)MathF.Round(Screen.Width * scale)), Math.Max(1, (int)MathF.Round(Screen.Height * scale)));

    /// <summary>Passes that have a target paint into that, as they do in the window.</summary>
    public static Texture Paint(DrawList list, int width, int height)
    {
        var screen = new Texture(width, height);
        Sheet? sheet = null;
        for (var i = 0; i < list.Passes.Length; i++)
        {
            var target = list.Passes[i].Target ?? screen;
            if (sheet?.Target != target)
            {
                sheet?.Paint();
                sheet = new Sheet(target);
            }

            new PassPainter(list, i, sheet).Paint();
        }

        sheet?.Paint();
        return screen;
    }

    /// <summary>The colour of a pixel, counted from the lower left as screen points are.</summary>
    public static Color ColorAt(this Texture picture, Vector2 point)
    {
        var colour = Brush.Unpack(picture.Pixels[(picture.Height - 1 - (int)point.Y) * picture.Width + (int)point.X]);
        return colour.W == 0 ? Color.Clear : new(colour.X / colour.W, colour.Y / colour.W, colour.Z / colour.W, colour.W);
    }

    public static SKImage ToImage(this Texture picture) =>
        SKImage.FromPixelCopy(Cutout.Format(picture.Width, picture.Height), MemoryMarshal.AsBytes(picture.Pixels.AsSpan()));
}
