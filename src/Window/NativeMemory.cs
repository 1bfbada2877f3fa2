using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Settings of the C library's memory allocator. Without a graphics card, all textures and sounds are in that memory.</summary>
static partial class NativeMemory
{
    const int TrimThreshold = -1, MmapThreshold = -3;

    public static void Tune()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            // large blocks are returned to the system when they are freed, so that they leave no gaps
            mallopt(MmapThreshold, 2_000_000);
            // small blocks are kept for reuse, because returning them and requesting new ones would take a quarter of the main thread's time
            mallopt(TrimThreshold, 32_000_000);
        }
        catch (EntryPointNotFoundException)
        {
            // other C libraries do not have this function
        }
    }

    [LibraryImport("libc")]
    private static partial int mallopt(int setting, int value);
}
