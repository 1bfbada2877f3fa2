using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing;

/// <summary>A half unpacked folder, or one that a virus scanner has been through. No window can be trusted then, with texts and
/// letters perhaps among what is gone, so the words stand here.</summary>
sealed class FilesMissing(string one) : IOException(DesktopLanguage.Read() == Language.zhCN
    ? $"游戏文件不完整（例如缺少 {one}）。请重新解压整个文件夹。"
    : $"Some of Saltwing's files are missing or damaged, such as {one}. Please unpack the whole folder again.")
{
    /// <summary>Looks for every file, which takes a few milliseconds; what stands in them is only read when it is needed.</summary>
    public static void Check()
    {
        if (new AssetFolder().FindDamage() is { } damaged)
            throw new FilesMissing(damaged);
    }
}
