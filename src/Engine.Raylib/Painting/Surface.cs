using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>A picture on the graphics card that can be painted on and read as a texture. It lies top row first.</summary>
sealed unsafe class Surface : IDisposable
{
    const int Samples = 4;

    /// <summary>Follows a camera's projection, so that the top of its view lands in the first row.</summary>
    public static readonly Matrix4x4 TopFirst = Matrix4x4.CreateScale(1, -1, 1);

    readonly uint framebuffer = Rlgl.LoadFramebuffer();
    uint smoothFramebuffer;
    uint smoothColour;
    uint smoothDepth;
    bool isSmooth;

    public Surface(int width, int height, int format = Gl.Rgba8)
    {
        Width = width;
        Height = height;
        TextureId = Gl.NewTexture();
        Gl.TexImage2D(Gl.Texture2D, 0, format, width, height, 0, Gl.Rgba, Gl.UnsignedByte, null);

        Rlgl.EnableFramebuffer(framebuffer);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment, Gl.Texture2D, TextureId, 0);
    }

    public int Width { get; }

    public int Height { get; }

    public uint TextureId { get; }

    /// <summary>Keeps the surface if it has the size already, and replaces it if not.</summary>
    public static Surface Fit(ref Surface? surface, int width, int height)
    {
        if (surface?.Width == width && surface.Height == height)
            return surface;

        surface?.Dispose();
        return surface = new Surface(width, height);
    }

    /// <summary>
    /// Directs painting here. Sprites bring their own soft edges and need no depth; only <paramref name="withSolids"/>
    /// pays for a depth buffer and four samples a pixel.
    /// </summary>
    public void Begin(bool withSolids = false)
    {
        isSmooth = withSolids;
        if (isSmooth && smoothFramebuffer == 0)
        {
            Rlgl.EnableFramebuffer(smoothFramebuffer = Rlgl.LoadFramebuffer());
            smoothColour = AttachSmooth(Gl.Rgba8, Gl.ColorAttachment);
            smoothDepth = AttachSmooth(Gl.Depth24, Gl.DepthAttachment);
        }

        Resume();
    }

    /// <summary>Directs painting here again after something else was painted on.</summary>
    public void Resume()
    {
        Rlgl.EnableFramebuffer(isSmooth ? smoothFramebuffer : framebuffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Lets painting through only within a share of the picture, counted from its lower left corner.</summary>
    public void Clip(Rect? share)
    {
        if (share is not { } area)
        {
            Rlgl.DisableScissorTest();
            return;
        }

        var size = new Vector2(Width, Height);
        var min = Vector2.Clamp(Vector2.Round(area.Min * size), default, size);
        var max = Vector2.Clamp(Vector2.Round(area.Max * size), min, size);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)min.X, Height - (int)max.Y, (int)(max.X - min.X), (int)(max.Y - min.Y));
    }

    /// <summary>Makes what was painted readable through <see cref="TextureId"/>.</summary>
    public void End()
    {
        Rlgl.DisableScissorTest();
        if (!isSmooth)
            return;

        Rlgl.BindFramebuffer(Gl.ReadFramebuffer, smoothFramebuffer);
        Rlgl.BindFramebuffer(Gl.DrawFramebuffer, framebuffer);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, Gl.ColorBit, Gl.Nearest);
    }

    public Texture Read()
    {
        var copy = new Texture(Width, Height);
        Rlgl.EnableFramebuffer(framebuffer);
        fixed (uint* start = copy.Pixels)
            Gl.ReadPixels(0, 0, Width, Height, Gl.Rgba, Gl.UnsignedByte, start);

        return copy;
    }

    public void Dispose()
    {
        var framebuffers = stackalloc[] { framebuffer, smoothFramebuffer };
        var renderbuffers = stackalloc[] { smoothColour, smoothDepth };
        Gl.DeleteFramebuffers(2, framebuffers);
        Gl.DeleteRenderbuffers(2, renderbuffers);
        Rlgl.UnloadTexture(TextureId);
    }

    uint AttachSmooth(int format, int attachment)
    {
        uint buffer;
        Gl.GenRenderbuffers(1, &buffer);
        Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
        Gl.RenderbufferStorageMultisample(Gl.Renderbuffer, Samples, format, Width, Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
        return buffer;
    }
}
