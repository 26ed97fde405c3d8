using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>A texture's copy on the graphics card, with the smaller versions that keep it smooth when it is shown small.</summary>
sealed unsafe class GpuTexture : IDisposable
{
    // Smaller versions than an eighth would mix neighbours in an atlas.
    const int SmallestLevel = 3;

    // Leaning towards the larger version keeps letters crisp.
    const float Sharpness = -0.5f;

    readonly uint id = Gl.NewTexture();
    int version;

    public GpuTexture(Texture texture)
    {
        Gl.TexParameteri(Gl.Texture2D, Gl.MinifyFilter, Gl.LinearMipmapLinear);
        Gl.TexParameteri(Gl.Texture2D, Gl.MaxLevel, SmallestLevel);
        Gl.TexParameterf(Gl.Texture2D, Gl.LodBias, Sharpness);

        fixed (uint* pixels = texture.Pixels)
            Gl.TexImage2D(Gl.Texture2D, 0, Gl.Rgba8, texture.Width, texture.Height, 0, Gl.Rgba, Gl.UnsignedByte, pixels);

        Finish(texture);
    }

    /// <summary>Binds the copy, after uploading the rows that have changed.</summary>
    public void Bind(Texture texture)
    {
        Rlgl.EnableTexture(id);
        if (version == texture.Version)
            return;

        // No area is left where another painter has taken the change first.
        var changed = texture.ChangedArea.IsEmpty ? new Rect(0, 0, texture.Width, texture.Height) : texture.ChangedArea;
        var top = Math.Clamp((int)changed.Y, 0, texture.Height);
        var bottom = Math.Clamp((int)MathF.Ceiling(changed.Max.Y), top, texture.Height);
        fixed (uint* pixels = texture.Pixels)
            Rlgl.UpdateTexture(id, 0, top, texture.Width, bottom - top, PixelFormat.UncompressedR8G8B8A8, pixels + top * texture.Width);

        Finish(texture);
    }

    public void Dispose() => Rlgl.UnloadTexture(id);

    void Finish(Texture texture)
    {
        Gl.GenerateMipmap(Gl.Texture2D);
        version = texture.Version;
        texture.MarkUploaded();
    }
}
