namespace Saltwing.Engine;

/// <summary>Reads a file of text whose name may lack its end.</summary>
public static class TxtConfigFileReader
{
    static readonly string[] ends = [".txt", ".json", ".csv", ""];

    /// <summary>Nothing for a file that is not there or cannot be read; the log says why.</summary>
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
