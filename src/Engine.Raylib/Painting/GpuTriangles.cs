/*
 * Keeps a vertex buffer, an index buffer and the vertex array that ties them to the shader's
 * inputs. The constructor records the layout once, Upload replaces the whole contents, and Draw
 * paints a range of the indices last uploaded. A program and a texture must already be in use when
 * Draw is called.
 */
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Vertices and the indices of their triangles, held on the graphics card.</summary>
sealed unsafe class GpuTriangles : IDisposable
{
    readonly uint array = Rlgl.LoadVertexArray();
    readonly uint vertexBuffer;
    readonly uint indexBuffer;

    /// <param name="layout">For each input of the vertex shader, in its order: how many numbers of which type, at which byte.</param>
    public GpuTriangles(int vertexSize, params ReadOnlySpan<(int Count, int Type, int Offset)> layout)
    {
        // The array must be bound first, as it records the index buffer and the layout made below.
        Rlgl.EnableVertexArray(array);
        vertexBuffer = Rlgl.LoadVertexBuffer(null, 0, true);
        indexBuffer = Rlgl.LoadVertexBufferElement(null, 0, true);

        for (var i = 0; i < layout.Length; i++)
        {
            var (count, type, offset) = layout[i];
            // Bytes are scaled to 0..1, so 255 reaches the shader as 1; floats pass unchanged.
            Rlgl.SetVertexAttribute((uint)i, count, type, type == Gl.UnsignedByte, vertexSize, offset);
            Rlgl.EnableVertexAttribute((uint)i);
        }
    }

    public void Upload<TVertex>(ReadOnlySpan<TVertex> vertices, ReadOnlySpan<int> indices, int usage)
        where TVertex : unmanaged
    {
        Rlgl.EnableVertexArray(array);
        // The array does not remember this binding, unlike that of the index buffer, so it is made
        // anew.
        Rlgl.EnableVertexBuffer(vertexBuffer);

        fixed (TVertex* start = vertices)
            Gl.BufferData(Gl.VertexBuffer, vertices.Length * sizeof(TVertex), start, usage);

        fixed (int* start = indices)
            Gl.BufferData(Gl.IndexBuffer, indices.Length * sizeof(int), start, usage);
    }

    public void Draw(int firstIndex, int indexCount)
    {
        Rlgl.EnableVertexArray(array);
        // The offset is in bytes: index 6 starts at byte 24.
        Gl.DrawElements(Gl.Triangles, indexCount, Gl.UnsignedInt, firstIndex * sizeof(int));
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }
}
