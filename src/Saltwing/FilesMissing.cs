using Saltwing.Engine;

namespace Saltwing;

/// <summary>
/// Thrown when files of the game are missing or damaged, for example after incomplete unpacking or because of a virus scanner. The message is in both
/// languages, because the files that tell the player's language may be missing, too.
/// </summary>
sealed class FilesMissing(string one) : IOException($"""
    Some of Saltwing's files are missing or damaged, such as {one}. Please unpack the whole folder again.

    游戏文件不完整（例如缺少 {one}）。请重新解压整个文件夹。
    """)
{
    /// <summary>Checks that all content files exist, which takes a few milliseconds. Their contents are only read when they are needed.</summary>
    public static void Check()
    {
        if (new AssetFolder().FindDamage() is { } damaged)
            throw new FilesMissing(damaged);
    }

    /// <summary>Recognises the exceptions that the runtime throws when it cannot load a part of the program.</summary>
    /// <returns>null when the exception has another cause</returns>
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
