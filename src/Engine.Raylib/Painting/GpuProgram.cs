/*
 * Builds a shader program from two embedded files and sets its uniforms. The constructor joins the
 * version line, shared constants and source text, compiles them, and throws if the driver refuses.
 * Call Use before any Set, since uniforms go to the program in use. Each Set ends in a location
 * that Locate looks up once and remembers.
 */
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>A pair of shaders from the Shaders folder, compiled, with its uniforms set by name.</summary>
sealed unsafe class GpuProgram : IDisposable
{
    readonly Shader shader;
    /// <summary>
    /// Names are compared by reference, which is quick and works because equal literals are one
    /// object. An equal string built at run time would only cost another lookup and entry.
    /// </summary>
    readonly Dictionary<string, int> locations = new(ReferenceEqualityComparer.Instance);

    public GpuProgram(string vertexFile, string fragmentFile)
    {
        shader = Raylib.LoadShaderFromMemory(Source(vertexFile), Source(fragmentFile));
        // Raylib falls back on its default shader when compiling fails, so that id counts as a
        // failure as well as 0.
        if (shader.Id == 0 || shader.Id == Rlgl.GetShaderIdDefault())
            throw new NotSupportedException($"The graphics driver refused the shaders {vertexFile} and {fragmentFile}.");
    }

    public void Use() => Rlgl.EnableShader(shader.Id);

    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    /// <summary>Hands the colour over premultiplied.</summary>
    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, 1) * Maths.Clamp01(value.A));

    /// <summary>
    /// Packs the look into one vector: grey, ghost, and 1 or 0 for additive.
    /// </summary>
    public void Set(string name, in Look value) => Set(name, new Vector3(value.Grey, value.Ghost, value.Additive ? 1 : 0));

    // Rows read as columns are the transpose, which is just what turns "vector times matrix" into the shaders' order.
    public void Set(string name, Matrix4x4 value) => Gl.UniformMatrix4fv(Locate(name), 1, 0, (float*)&value);

    public void Dispose() => Raylib.UnloadShader(shader);

    void Set(string name, void* value, ShaderUniformDataType type) => Rlgl.SetUniform(Locate(name), value, (int)type, 1);

    int Locate(string name)
    {
        // A name the shader lacks gives -1, which is remembered too; OpenGL ignores values set
        // there.
        if (!locations.TryGetValue(name, out var location))
            locations[name] = location = Raylib.GetShaderLocation(shader, name);

        return location;
    }

    /// <summary>
    /// The version line has to come first in GLSL. GLSL has no include of its own, so the line is
    /// replaced as plain text and must match exactly.
    /// </summary>
    static string Source(string file) =>
        $"#version 330\n{ShaderConstants.Text}\n{Read(file).Replace("#include look.glsl", Read("look.glsl"))}";

    static string Read(string file)
    {
        using var reader = new StreamReader(typeof(GpuProgram).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }
}
