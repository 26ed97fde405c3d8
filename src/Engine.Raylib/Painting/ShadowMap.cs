using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>How far the sun's light gets into a room. It is painted again only when something that casts a shadow has changed.</summary>
sealed unsafe class ShadowMap : IDisposable
{
    readonly uint framebuffer = Rlgl.LoadFramebuffer();

    public ShadowMap()
    {
        TextureId = Gl.NewTexture();
        Gl.TexImage2D(Gl.Texture2D, 0, Gl.Depth24, Sun.ShadowMapSize, Sun.ShadowMapSize, 0, Gl.DepthComponent, Gl.UnsignedInt, null);
        Gl.TexParameteri(Gl.Texture2D, Gl.CompareMode, Gl.CompareToTexture);

        Rlgl.EnableFramebuffer(framebuffer);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, TextureId, 0);
        Gl.DrawBuffer(0);
        Gl.ReadBuffer(0);
    }

    public uint TextureId { get; }

    /// <summary>Tells one state of the casters from another.</summary>
    public int? Casters { get; private set; }

    /// <summary>From the world into the map: all three from 0 to 1.</summary>
    public Matrix4x4 ToMap { get; private set; }

    /// <summary>Shares of the map for each unit of the world.</summary>
    public float Scale { get; private set; }

    /// <summary>Empties the map, aims it at the bounds and directs painting to it. Returns the projection to paint with.</summary>
    public Matrix4x4 Begin(int casters, Bounds bounds)
    {
        // In whole units, so that a dragged item does not make the edges of all other shadows crawl.
        var radius = MathF.Ceiling(bounds.Extents.Length()) + 1;
        var view = Sun.ViewOf(Vector3.Round(bounds.Center), radius);

        Casters = casters;
        Scale = 1 / (2 * radius);
        ToMap = view * Matrix4x4.CreateScale(0.5f, 0.5f, 1) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);

        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Sun.ShadowMapSize, Sun.ShadowMapSize);
        Rlgl.DisableScissorTest();
        Gl.Clear(Gl.DepthBit);
        return view * Matrix4x4.CreateScale(1, 1, 2) * Matrix4x4.CreateTranslation(0, 0, -1);
    }

    public void Dispose()
    {
        var id = framebuffer;
        Gl.DeleteFramebuffers(1, &id);
        Rlgl.UnloadTexture(TextureId);
    }
}
