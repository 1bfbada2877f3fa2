namespace Saltwing.Window;

/// <summary>Switches of the study: today's picture and the new one from the same place in one run.</summary>
public static class Study
{
    public static bool On { get; set; } = true;

    /// <summary>Counts up when the shaders on disk shall be read again.</summary>
    public static int Version { get; set; }

    /// <summary>Reads shaders from here instead of the built assets.</summary>
    public static string? Shaders { get; } = Environment.GetEnvironmentVariable("SALT_SHADERS");

    /// <summary>Parts to leave out while measuring.</summary>
    public static HashSet<string> Off { get; } = [];

    public static bool Has(string part) => On && !Off.Contains(part);
}
