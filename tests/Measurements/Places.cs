/*
 * Finds the project folder by climbing from the folder of the running program until one holds
 * Saltwing.slnx.
 */
namespace Saltwing.Measurements;

static class Places
{
    /// <summary>The folder of the whole project.</summary>
    public static string Root { get; } = Find();

    static string Find()
    {
        string? folder = AppContext.BaseDirectory;
        // GetDirectoryName gives null above the root, which ends the search.
        while (folder is not null && !File.Exists(Path.Combine(folder, "Saltwing.slnx")))
            folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException("measurements run inside the project");
    }
}
