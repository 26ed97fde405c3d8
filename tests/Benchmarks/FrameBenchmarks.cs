/*
 * Compares the engine's frame with a plain loop that puts the same quads on a surface. Both setups
 * open the same furnished room. Engine then steps the host, which paints through the Painter set
 * in its setup, while BareLoop replays a list of quads that its setup took from one draw of the
 * host. Each benchmark ends with Gl.Finish, so that the time includes the graphics card's work.
 */
using BenchmarkDotNet.Attributes;
using Nookery.Engine.Windowing;
using Raylib_cs;

namespace Nookery.Benchmarks;

/// <summary>A steady frame of a full room, updated and painted, beside a bare loop that draws the same quads.</summary>
[MemoryDiagnoser]
public unsafe class FrameBenchmarks
{
    readonly List<(Texture2D Texture, Rectangle Source, Rectangle Place, float Angle)> quads = [];
    GameHost host;
    GameWindow window;
    GpuPainter painter;
    Surface surface;
    RenderTexture2D bareSurface;

    /// <summary>In the tiny picture there are hardly any pixels to fill, so they cannot hide what the engine itself costs.</summary>
    [Params(540, 18)]
    public int PictureWidth { get; set; }

    /// <summary>
    /// Multiplies first, as 16 / 9 alone would be 1 in integers: 540 gives 960 and 18 gives 32.
    /// </summary>
    int PictureHeight => PictureWidth * 16 / 9;

    [GlobalSetup(Target = nameof(Engine))]
    public void PrepareEngine()
    {
        Open();
        painter = new();
        surface = new(PictureWidth, PictureHeight);
        host.Painter = list => painter.Paint(list, surface);
    }

    [GlobalSetup(Target = nameof(BareLoop))]
    public void PrepareBareLoop()
    {
        Open();
        bareSurface = Raylib.LoadRenderTexture(PictureWidth, PictureHeight);

        var list = host.Draw();
        var copies = new Dictionary<Texture, Texture2D>();
        foreach (var pass in list.Passes)
        {
            foreach (var command in list.Commands.Slice(pass.FirstCommand, pass.CommandCount))
            {
                // One upload for each texture, however many commands share it.
                if (!copies.TryGetValue(command.Texture!, out var copy))
                    copies[command.Texture!] = copy = Upload(command.Texture!);

                // Six indices make the two triangles of one quad, and the first of them points at
                // the first of its four vertices in a row.
                for (var i = command.FirstIndex; i < command.FirstIndex + command.IndexCount; i += 6)
                    AddQuad(copy, list.Vertices.Slice(list.Indices[i], 4), pass.ViewProjection);
            }
        }
    }

    [GlobalCleanup]
    public void Close()
    {
        window.Dispose();
        host.Dispose();
    }

    [Benchmark(Baseline = true)]
    public void BareLoop()
    {
        Raylib.BeginTextureMode(bareSurface);
        Raylib.ClearBackground(Raylib_cs.Color.Beige);
        foreach (var (texture, source, place, angle) in quads)
            Raylib.DrawTexturePro(texture, source, place, default, angle, Raylib_cs.Color.White);

        Raylib.EndTextureMode();
        Gl.Finish();
    }

    [Benchmark]
    public void Engine()
    {
        host.Step();
        Gl.Finish();
    }

    static Texture2D Upload(Texture texture)
    {
        // The pixels must stay pinned until the load has copied them.
        fixed (uint* pixels = texture.Pixels)
        {
            var copy = Raylib.LoadTextureFromImage(new()
            {
                Data = pixels,
                Width = texture.Width,
                Height = texture.Height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });

            // Trilinear filtering blends mipmap levels, so they have to exist first.
            Raylib.GenTextureMipmaps(ref copy);
            Raylib.SetTextureFilter(copy, TextureFilter.Trilinear);
            return copy;
        }
    }

    void Open()
    {
        host = FullRoom.NewHost();
        window = new(host, "Nookery benchmarks", (540, 960));
        FullRoom.Furnish();
        host.Run(0.5f);
    }

    // The corners run anticlockwise from the lower left; the library places a quad by its upper left.
    void AddQuad(Texture2D texture, ReadOnlySpan<Vertex> corners, Matrix4x4 viewProjection)
    {
        var middle = new Vector2(PictureWidth, PictureHeight) / 2;
        // Clip space runs from -1 to 1, so with a width of 540 an x of 0 lands on 270 and 1 on
        // 540. Nothing divides by w, so the projection must be orthographic.
        Vector2 OnPicture(Vertex corner) => middle + Vector3.Transform(corner.Position, viewProjection * Surface.TopFirst).XY() * middle;

        var texels = new Vector2(texture.Width, texture.Height);
        var origin = OnPicture(corners[3]);
        var across = OnPicture(corners[2]) - origin;
        var size = new Vector2(across.Length(), Vector2.Distance(origin, OnPicture(corners[0])));
        // Corner 3 is the upper left and corner 1 the lower right, so their difference spans the
        // source.
        var source = new Rectangle(corners[3].Uv * texels, (corners[1].Uv - corners[3].Uv) * texels);
        quads.Add((texture, source, new(origin, size), float.RadiansToDegrees(MathF.Atan2(across.Y, across.X))));
    }
}
