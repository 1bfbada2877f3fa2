/*
 * Calls OpenGL directly to create textures, upload their levels and read errors. Function pointers
 * are looked up once, when the static fields are initialised, and the methods below add the fixed
 * target and formats. Parameters and uploads go to whichever texture is bound at that moment, so a
 * new texture must be bound first. The calls need a current OpenGL context on their thread, and on
 * Windows so does the lookup through wglGetProcAddress.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>OpenGL functions that Raylib does not expose.</summary>
static unsafe class Gl
{
    public const int Texture2D = 0x0DE1, MaxLevel = 0x813D, Rgba = 0x1908, Rgba8 = 0x8058, UnsignedByte = 0x1401, PackedRgba = 0x83F3;

    /// <summary>
    /// Must stay above the function pointers: static fields are initialised in textual order, and
    /// Find reads this handle.
    /// </summary>
    static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    static readonly delegate* unmanaged<int, uint*, void> genTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
    static readonly delegate* unmanaged<int, int, int, void> texParameter = (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*,
        void> texImage = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, void*,
        void> packedTexImage = (delegate* unmanaged<int, int, int, int, int, int, int, void*, void>)Find("glCompressedTexImage2D");
    static readonly delegate* unmanaged<int> getError = (delegate* unmanaged<int>)Find("glGetError");

    public static uint GenTexture()
    {
        uint made;
        genTextures(1, &made);
        return made;
    }

    public static void TexParameter(int name, int value) => texParameter(Texture2D, name, value);

    /// <summary>
    /// Reads width * height * 4 bytes from the pointer, so a 4 x 2 level takes 32. The memory must
    /// stay pinned during the call.
    /// </summary>
    public static void TexImage(int level, int width, int height, void* pixels) =>
        texImage(Texture2D, level, Rgba8, width, height, 0, Rgba, UnsignedByte, pixels);

    /// <summary>
    /// Here size counts bytes and must match what the format needs for this width and height, or
    /// OpenGL records an error and rejects the upload.
    /// </summary>
    public static void PackedTexImage(int level, int width, int height, int size, void* squares) =>
        packedTexImage(Texture2D, level, PackedRgba, width, height, 0, size, squares);

    /// <summary>
    /// Reading an error also clears it, so an older one must be fetched before the call to be
    /// checked. 0 means none.
    /// </summary>
    public static int Error() => getError();

    /// <summary>Finds an OpenGL function. On Windows the library only exports those of version 1.1; all others must be requested by name.</summary>
    static nint Find(string name) => NativeLibrary.TryGetExport(library, name, out nint found)
        ? found
        : ((delegate* unmanaged<nint, nint>)NativeLibrary.GetExport(library, "wglGetProcAddress"))(Marshal.StringToHGlobalAnsi(name));
}
