namespace Saltwing.Engine;

/// <summary>Free space on the disk.</summary>
public static class Disk
{
    /// <summary>Free bytes on the disk of a folder; the largest number when the system does not know.</summary>
    public static long RoomFor(string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // a network folder has no drive
            return long.MaxValue;
        }
    }
}
