/*
 * Finds OpenGL functions in the system's library at run time and keeps them as typed function
 * pointers, beside the constants they take. The static constructor fills every pointer through
 * Find, which tries the library's exports first and then asks the driver. Using a constant alone
 * does not run it, but the first touch of a pointer or method does, and by then a context must be
 * current. If one function is missing the constructor throws, and the class stays unusable for the
 * rest of the process.
 */
using System.Runtime.InteropServices;

namespace Nookery.Engine.Windowing;

/// <summary>The few OpenGL calls that the drawing library does not pass on: multisampling, depth comparison, long indices.</summary>
static unsafe class Gl
{
    /// <summary>
    /// The values are fixed by the OpenGL standard and passed to the driver unchecked, so a wrong
    /// one shows up only as a GL error or a wrong picture.
    /// </summary>
    public const int Triangles = 0x0004;
    /// <summary>
    /// DepthBit and ColorBit are flags for Clear and BlitFramebuffer and may be combined with a
    /// bitwise or.
    /// </summary>
    public const int DepthBit = 0x0100;
    public const int LessOrEqual = 0x0203;
    public const int Zero = 0;
    public const int One = 1;
    /// <summary>
    /// With One for the source, this is the blending for premultiplied colours: the source is added
    /// whole, and what lies beneath is dimmed by the source's alpha.
    /// </summary>
    public const int OneMinusSourceAlpha = 0x0303;
    public const int Clockwise = 0x0900;
    public const int Anticlockwise = 0x0901;
    public const int Texture2D = 0x0DE1;
    public const int UnsignedByte = 0x1401;
    public const int UnsignedInt = 0x1405;
    public const int Float = 0x1406;
    public const int DepthComponent = 0x1902;
    public const int Rgba = 0x1908;
    public const int CardNameQuery = 0x1F01;
    public const int Nearest = 0x2600;
    public const int Linear = 0x2601;
    /// <summary>
    /// Reads the smaller versions of a texture as well, so it suits only textures whose versions
    /// have been made, as by GenerateMipmap.
    /// </summary>
    public const int LinearMipmapLinear = 0x2703;
    public const int MagnifyFilter = 0x2800;
    public const int MinifyFilter = 0x2801;
    public const int WrapAcross = 0x2802;
    public const int WrapDown = 0x2803;
    public const int ColorBit = 0x4000;
    /// <summary>
    /// Add and Max are choices for BlendEquation. Under Max the factors given to BlendFunc are
    /// ignored.
    /// </summary>
    public const int Add = 0x8006;
    public const int Max = 0x8008;
    public const int Rgba8 = 0x8058;
    public const int RgbaHalfFloat = 0x881A;
    public const int ClampToEdge = 0x812F;
    public const int MaxLevel = 0x813D;
    public const int Depth24 = 0x81A6;
    public const int LodBias = 0x8501;
    /// <summary>
    /// Setting CompareMode to CompareToTexture makes a depth texture answer with the result of a
    /// comparison instead of the stored depth.
    /// </summary>
    public const int CompareMode = 0x884C;
    public const int CompareToTexture = 0x884E;
    public const int VertexBuffer = 0x8892;
    public const int IndexBuffer = 0x8893;
    /// <summary>
    /// StreamDraw and StaticDraw only hint at how often a buffer will be refilled; either kind may
    /// be uploaded again.
    /// </summary>
    public const int StreamDraw = 0x88E0;
    public const int StaticDraw = 0x88E4;
    public const int ReadFramebuffer = 0x8CA8;
    public const int DrawFramebuffer = 0x8CA9;
    public const int ColorAttachment = 0x8CE0;
    public const int DepthAttachment = 0x8D00;
    public const int Framebuffer = 0x8D40;
    public const int Renderbuffer = 0x8D41;

    /// <summary>
    /// Each field's name, with "gl" before it, is the name looked up in the driver, so renaming a
    /// field changes which function is sought. Nothing checks the parameter types against the real
    /// function; they must match it exactly, here and in the cast in the constructor.
    /// </summary>
    public static readonly delegate* unmanaged<int, void> BlendEquation;
    public static readonly delegate* unmanaged<int, int, void> BlendFunc;
    /// <summary>
    /// Takes the corners of the source rectangle, then those of the destination, as x0, y0, x1, y1
    /// each, followed by the buffer flags and the filter.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> BlitFramebuffer;
    public static readonly delegate* unmanaged<int, uint, void> BindRenderbuffer;
    /// <summary>
    /// The size is in bytes and as wide as a pointer, hence nint.
    /// </summary>
    public static readonly delegate* unmanaged<int, nint, void*, int, void> BufferData;
    public static readonly delegate* unmanaged<int, void> Clear;
    public static readonly delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static readonly delegate* unmanaged<int, uint*, void> DeleteFramebuffers;
    public static readonly delegate* unmanaged<int, uint*, void> DeleteRenderbuffers;
    public static readonly delegate* unmanaged<int, void> DepthFunc;
    public static readonly delegate* unmanaged<int, void> DrawBuffer;
    /// <summary>
    /// The last argument is a byte offset into the bound index buffer, not an index number.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, nint, void> DrawElements;
    /// <summary>
    /// Blocks until the card has carried out everything asked of it so far, which makes it costly
    /// within a frame.
    /// </summary>
    public static readonly delegate* unmanaged<void> Finish;
    public static readonly delegate* unmanaged<int, int, int, uint, void> FramebufferRenderbuffer;
    public static readonly delegate* unmanaged<int, int, int, uint, int, void> FramebufferTexture2D;
    public static readonly delegate* unmanaged<int, void> FrontFace;
    public static readonly delegate* unmanaged<int, void> GenerateMipmap;
    public static readonly delegate* unmanaged<int, uint*, void> GenRenderbuffers;
    public static readonly delegate* unmanaged<int, uint*, void> GenTextures;
    public static readonly delegate* unmanaged<int, void> ReadBuffer;
    public static readonly delegate* unmanaged<int, int, int, int, int, int, void*, void> ReadPixels;
    /// <summary>
    /// The second argument is the number of samples for each pixel.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, void> RenderbufferStorageMultisample;
    public static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexImage2D;
    public static readonly delegate* unmanaged<int, int, float, void> TexParameterf;
    public static readonly delegate* unmanaged<int, int, int, void> TexParameteri;
    /// <summary>
    /// The byte is OpenGL's one-byte boolean that asks for a transpose; 0 takes the sixteen floats
    /// as columns.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4fv;

    /// <summary>
    /// Field initialisers run before the constructor's body, so the library is loaded by the time
    /// Find needs it. Load throws where the library is absent.
    /// </summary>
    static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1");

    // A written constructor runs at the first use and no sooner, which is when a window has made its context.
    static Gl()
    {
        BlendEquation = (delegate* unmanaged<int, void>)Find(nameof(BlendEquation));
        BlendFunc = (delegate* unmanaged<int, int, void>)Find(nameof(BlendFunc));
        BlitFramebuffer = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Find(nameof(BlitFramebuffer));
        BindRenderbuffer = (delegate* unmanaged<int, uint, void>)Find(nameof(BindRenderbuffer));
        BufferData = (delegate* unmanaged<int, nint, void*, int, void>)Find(nameof(BufferData));
        Clear = (delegate* unmanaged<int, void>)Find(nameof(Clear));
        ClearColor = (delegate* unmanaged<float, float, float, float, void>)Find(nameof(ClearColor));
        DeleteFramebuffers = (delegate* unmanaged<int, uint*, void>)Find(nameof(DeleteFramebuffers));
        DeleteRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find(nameof(DeleteRenderbuffers));
        DepthFunc = (delegate* unmanaged<int, void>)Find(nameof(DepthFunc));
        DrawBuffer = (delegate* unmanaged<int, void>)Find(nameof(DrawBuffer));
        DrawElements = (delegate* unmanaged<int, int, int, nint, void>)Find(nameof(DrawElements));
        Finish = (delegate* unmanaged<void>)Find(nameof(Finish));
        FramebufferRenderbuffer = (delegate* unmanaged<int, int, int, uint, void>)Find(nameof(FramebufferRenderbuffer));
        FramebufferTexture2D = (delegate* unmanaged<int, int, int, uint, int, void>)Find(nameof(FramebufferTexture2D));
        FrontFace = (delegate* unmanaged<int, void>)Find(nameof(FrontFace));
        GenerateMipmap = (delegate* unmanaged<int, void>)Find(nameof(GenerateMipmap));
        GenRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find(nameof(GenRenderbuffers));
        GenTextures = (delegate* unmanaged<int, uint*, void>)Find(nameof(GenTextures));
        ReadBuffer = (delegate* unmanaged<int, void>)Find(nameof(ReadBuffer));
        ReadPixels = (delegate* unmanaged<int, int, int, int, int, int, void*, void>)Find(nameof(ReadPixels));
        RenderbufferStorageMultisample = (delegate* unmanaged<int, int, int, int, int, void>)Find(nameof(RenderbufferStorageMultisample));
        TexImage2D = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find(nameof(TexImage2D));
        TexParameterf = (delegate* unmanaged<int, int, float, void>)Find(nameof(TexParameterf));
        TexParameteri = (delegate* unmanaged<int, int, int, void>)Find(nameof(TexParameteri));
        UniformMatrix4fv = (delegate* unmanaged<int, int, byte, float*, void>)Find(nameof(UniformMatrix4fv));
    }

    /// <summary>Makes a texture that is smoothly filtered and does not repeat, and leaves it bound.</summary>
    public static uint NewTexture()
    {
        // The caller owns the returned name and has to delete the texture.
        uint texture;
        GenTextures(1, &texture);
        // TexParameteri acts on whichever texture is bound, so binding comes first.
        Raylib_cs.Rlgl.EnableTexture(texture);
        // OpenGL's default here expects smaller versions, and a texture without them would count
        // as incomplete and not be read properly.
        TexParameteri(Texture2D, MinifyFilter, Linear);
        TexParameteri(Texture2D, MagnifyFilter, Linear);
        // Clamping keeps the filter from mixing one edge with the opposite one.
        TexParameteri(Texture2D, WrapAcross, ClampToEdge);
        TexParameteri(Texture2D, WrapDown, ClampToEdge);
        return texture;
    }

    /// <summary>What the graphics card calls itself.</summary>
    public static string CardName => Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)Find("GetString"))(CardNameQuery)) ?? "";

    /// <summary>
    /// Both steps are needed: Windows exports only the oldest functions from opengl32.dll, and
    /// wglGetProcAddress does not return those. Clear is thus found as the export glClear, while
    /// BlitFramebuffer comes from the second step.
    /// </summary>
    static nint Find(string name)
    {
        if (NativeLibrary.TryGetExport(library, "gl" + name, out var address))
            return address;

        var lookUp = NativeLibrary.GetExport(library, OperatingSystem.IsWindows() ? "wglGetProcAddress" : "glXGetProcAddressARB");
        // The driver expects a C string, so the zero at the end is written out, and the array is
        // pinned for the length of the call.
        fixed (byte* text = System.Text.Encoding.ASCII.GetBytes($"gl{name}\0"))
            address = ((delegate* unmanaged<byte*, nint>)lookUp)(text);

        return address != 0 ? address : throw new NotSupportedException($"The graphics driver lacks gl{name}; OpenGL 3.3 is needed.");
    }
}
