namespace Saltwing.Engine;

public static class WholeFile
{
    /// <summary>A program that reads meanwhile sees the old file or the new one, never half of it.</summary>
    public static void Replace(string path, byte[] bytes)
    {
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }
}
