namespace Saltwing.Engine;

public static class WholeFile
{
    /// <summary>Replaces a file in one step: a program that reads it at the same time gets the old content or the new, never a mixture.</summary>
    public static void Replace(string path, byte[] bytes)
    {
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }
}
