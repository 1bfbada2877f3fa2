using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Pictures that took long to make, kept in the user's cache folder for the next start. What a picture was made
/// from is part of its file name, so an old one is never shown for a new one.</summary>
sealed class BakeCache(string? folder)
{
    /// <summary>Older files go when there are more.</summary>
    const int MostFiles = 60;

    /// <summary>Bytes that stay free: the player's accounts need them more, and so does everything else on the machine.</summary>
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

    /// <summary>None when it was never kept, or cannot be read.</summary>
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
            // what it was painted from is large and would lie about for long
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
