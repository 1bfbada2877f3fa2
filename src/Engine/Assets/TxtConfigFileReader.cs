namespace Saltwing.Engine;

/// <summary>Reads text files. The file name may be given without its extension.</summary>
public static class TxtConfigFileReader
{
    static readonly string[] ends = [".txt", ".json", ".csv", ""];

    /// <summary>Text of the file, or null when it is missing or unreadable; the reason is logged.</summary>
    public static string? ReadText(string path)
    {
        try
        {
            if (ends.Select(end => path + end).FirstOrDefault(File.Exists) is { } file)
                return File.ReadAllText(file);
            Log.Error($"there is no file {path}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} cannot be read: {e.Message}");
        }
        return null;
    }
}
