using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Generated pictures in the user's cache folder, so that the next start is faster. The file name contains a hash of everything that a
/// picture depends on, so outdated pictures are never used.</summary>
sealed class BakeCache(string? folder)
{
    /// <summary>Number of files kept; the oldest ones above it are deleted.</summary>
    const int MostFiles = 60;

    /// <summary>Free disk space in bytes that the cache leaves for the player's accounts and other programs.</summary>
    const long RoomForOthers = 500L << 20;

    public static BakeCache OfUser()
    {
        string? root = Environment.GetEnvironmentVariable("XDG_CACHE_HOME");
        if (string.IsNullOrEmpty(root))
            root = OperatingSystem.IsLinux()
                ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache")
                : Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);
        return new BakeCache(Path.Combine(root, "Saltwing", "textures"));
    }

    /// <summary>Reads a picture from the cache. Null when it is missing or unreadable.</summary>
    public Mipmaps? Read(string name, string madeFrom)
    {
        string? path = PathOf(name, madeFrom);
        if (path is null || !File.Exists(path))
            return null;
        try
        {
            using var file = new BinaryReader(File.OpenRead(path));
            int width = file.ReadInt32(), height = file.ReadInt32(), count = file.ReadInt32();
            var pixels = new byte[file.ReadInt32()];
            using var packed = new DeflateStream(file.BaseStream, CompressionMode.Decompress);
            packed.ReadExactly(pixels);
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
            return new Mipmaps(width, height, count, pixels);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or OverflowException)
        {
            Log.Warning($"the kept picture {name} cannot be used and is made anew: {e.Message}");
            return null;
        }
    }

    public void Write(string name, string madeFrom, Mipmaps picture)
    {
        if (PathOf(name, madeFrom) is not { } path)
            return;
        try
        {
            Directory.CreateDirectory(folder!);
            if (Disk.RoomFor(folder!) < RoomForOthers)
                return;
            string draft = $"{path}.{Environment.ProcessId}";
            using (var file = new BinaryWriter(File.Create(draft)))
            {
                file.Write(picture.Width);
                file.Write(picture.Height);
                file.Write(picture.Count);
                file.Write(picture.Pixels.Length);
                file.Flush();
                using var packed = new DeflateStream(file.BaseStream, CompressionLevel.Fastest);
                packed.Write(picture.Pixels);
            }
            File.Move(draft, path, overwrite: true);
            foreach (FileInfo old in new DirectoryInfo(folder!).GetFiles().OrderByDescending(f => f.LastWriteTimeUtc).Skip(MostFiles))
                old.Delete();
            // the source picture is large, so free its memory now
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"the picture {name} cannot be kept for the next start: {e.Message}");
        }
    }

    string? PathOf(string name, string madeFrom) => folder is null
        ? null
        : Path.Combine(folder, $"{name}-{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(madeFrom)))[..16]}");
}
