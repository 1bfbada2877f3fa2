using Saltwing.Engine;

namespace Saltwing;

/// <summary>A half unpacked folder, or one that a virus scanner has been through. What finds out the player's language may be gone, too,
/// so he reads both.</summary>
sealed class FilesMissing(string one) : IOException($"""
    Some of Saltwing's files are missing or damaged, such as {one}. Please unpack the whole folder again.

    游戏文件不完整（例如缺少 {one}）。请重新解压整个文件夹。
    """)
{
    /// <summary>Looks for all content, which takes a few milliseconds; what stands in it is only read when it is needed.</summary>
    public static void Check()
    {
        if (new AssetFolder().FindDamage() is { } damaged)
            throw new FilesMissing(damaged);
    }

    /// <summary>What the system says when it cannot load a part of the program.</summary>
    /// <returns>none when something else went wrong</returns>
    public static FilesMissing? Behind(Exception? error) => error switch
    {
        null => null,
        FilesMissing known => known,
        DllNotFoundException library => new FilesMissing(library.Message.Split('\'') is [_, var name, ..] ? name : library.Message),
        FileNotFoundException { FileName: { } name } when name.Contains(", Version=") => new FilesMissing(name.Split(',')[0] + ".dll"),
        FileLoadException { FileName: { } name } => new FilesMissing(name.Split(',')[0]),
        BadImageFormatException { FileName: { } name } => new FilesMissing(name.Split(',')[0]),
        _ => Behind(error.InnerException),
    };
}
