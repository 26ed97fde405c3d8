/*
 * Draws a finished picture into its column of the window, then fills the bars left at the sides or
 * above and below from a small edge texture. That texture is updated first, while the picture is
 * bound as its source, and it persists between frames so the bars can lag behind. Each pass draws
 * three vertices without vertex data, and the viewport decides where they land.
 */
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Puts the painted picture into the window, and fills what it leaves free with a soft continuation of its edges.</summary>
sealed unsafe class Presenter : IDisposable
{
    // The margins follow the picture a little late, so that what flies past an edge does not make them flicker.
    const float FollowSeconds = 0.08f;

    readonly GpuProgram copy = new("whole.vert", "copy.frag");
    readonly GpuProgram findEdges = new("whole.vert", "edges.frag");
    readonly GpuProgram margin = new("whole.vert", "margin.frag");
    readonly Surface edges = new(24, 96, Gl.RgbaHalfFloat);
    readonly uint noVertices = Rlgl.LoadVertexArray();
    Rect lastColumn;

    /// <param name="column">Where the picture goes, in pixels of the window.</param>
    public void Present(Surface picture, Rect column, Vector2 window, float seconds)
    {
        var atSides = column.Width < window.X;
        var hasMargins = atSides || column.Height < window.Y;

        Rlgl.EnableVertexArray(noVertices);
        Rlgl.EnableTexture(picture.TextureId);
        // A column that moved or resized takes the new edges whole, as the old ones no longer fit.
        // Otherwise a frame of 1/60 s gives 1 - exp(-0.0167 / 0.08), about 0.19, so the pace
        // hardly depends on the frame rate.
        if (hasMargins)
            FindEdges(atSides, column == lastColumn ? 1 - MathF.Exp(-seconds / FollowSeconds) : 1);

        lastColumn = column;
        // FindEdges leaves its own surface as the target and blending set up, so both are undone
        // before the window is painted.
        Rlgl.DisableFramebuffer();
        Rlgl.DisableColorBlend();
        copy.Use();
        Fill(column, window);

        if (hasMargins)
        {
            margin.Use();
            margin.Set("atSides", atSides ? 1 : 0);
            Rlgl.EnableTexture(edges.TextureId);

            if (atSides)
            {
                FillMargin(-1, column.X, new(0, 0, column.X, window.Y));
                FillMargin(1, window.X - column.Max.X, Rect.Between(new(column.Max.X, 0), window));
            }
            else
            {
                FillMargin(1, column.Y, new(0, 0, window.X, column.Y));
                FillMargin(-1, window.Y - column.Max.Y, Rect.Between(new(0, column.Max.Y), window));
            }
        }

        void FillMargin(float side, float depth, Rect area)
        {
            margin.Set("side", side);
            // Measured against the column's width even for bars above and below: 320 pixels beside
            // a 1280 column give 0.25.
            margin.Set("depth", depth / column.Width);
            Fill(area, window);
        }
    }

    public void Dispose()
    {
        copy.Dispose();
        findEdges.Dispose();
        margin.Dispose();
        edges.Dispose();
        Rlgl.UnloadVertexArray(noVertices);
    }

    void FindEdges(bool atSides, float share)
    {
        edges.Begin();
        Gl.BlendFunc(Gl.One, share < 1 ? Gl.OneMinusSourceAlpha : Gl.Zero);
        findEdges.Use();
        findEdges.Set("atSides", atSides ? 1 : 0);
        findEdges.Set("share", share);
        Rlgl.DrawVertexArray(0, 3);
    }

    static void Fill(Rect area, Vector2 window)
    {
        // Viewports count from the bottom, areas from the top: in a window 800 high, an area from
        // 0 to 100 starts at 700.
        Rlgl.Viewport((int)area.X, (int)(window.Y - area.Max.Y), (int)area.Width, (int)area.Height);
        Rlgl.DrawVertexArray(0, 3);
    }
}
