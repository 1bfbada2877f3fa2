using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>How the C library keeps the memory of textures and sounds: without a graphics card, all of them live there.</summary>
static partial class NativeMemory
{
    const int TrimThreshold = -1, MmapThreshold = -3;

    public static void Tune()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            // a large texture that is let go of returns to the system instead of leaving a hole
            mallopt(MmapThreshold, 2_000_000);
            // what is smaller stays at hand: to give it back and ask for it again took a quarter of the main thread's time
            mallopt(TrimThreshold, 32_000_000);
        }
        catch (EntryPointNotFoundException)
        {
            // another C library has ways of its own
        }
    }

    [LibraryImport("libc")]
    private static partial int mallopt(int setting, int value);
}
