namespace Saltwing.Engine;

/// <summary>How much may still be written.</summary>
public static class Disk
{
    /// <summary>Bytes that are free where this folder lies; the largest number where the system cannot tell.</summary>
    public static long RoomFor(string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // a folder of another machine has no drive
            return long.MaxValue;
        }
    }
}
