using System.ComponentModel;
using System.Diagnostics;

namespace Saltwing.Engine.Ui;

/// <summary>Installed fonts for characters that the game's own font does not have, mainly Chinese. A font is only opened when the ones before it lack
/// a character.</summary>
public sealed class SystemFonts
{
    /// <summary>Font files to look for when fontconfig is not available, the most likely ones first. They are searched for in all font folders.</summary>
    static readonly string[] UsualFiles =
    [
        "msyh.ttc", "Deng.ttf", "simhei.ttf", "simsun.ttc", "msjh.ttc", "seguisym.ttf",
        "malgun.ttf", "segoeui.ttf", "LeelawUI.ttf", "Nirmala.ttf", "Nirmala.ttc", "ebrima.ttf",
        "PingFang.ttc", "Hiragino Sans GB.ttc", "STHeiti Light.ttc", "Arial Unicode.ttf", "Apple Symbols.ttf",
        "NotoSansCJK-Regular.ttc", "NotoSansSC-Regular.otf", "wqy-microhei.ttc", "DroidSansFallbackFull.ttf", "DroidSansFallback.ttf", "DejaVuSans.ttf"
    ];

    readonly Lock turn = new();
    readonly Queue<(string File, int Index)> unopened;
    readonly List<FontFace> open = [];
    readonly Dictionary<int, FontFace?> known = [];

    /// <summary>Opens a font with Chinese characters in the background, so that the first Chinese name does not delay a frame during a battle.</summary>
    public SystemFonts() : this(Installed()) => Task.Run(() => With('中'));

    internal SystemFonts(IEnumerable<(string File, int Index)> files) => unopened = new(files);

    /// <summary>The first font that has a character, or null.</summary>
    public FontFace? With(int character)
    {
        lock (turn)
        {
            if (known.TryGetValue(character, out FontFace? face))
                return face;
            face = open.Find(one => one.Glyph(character) != 0);
            while (face is null && unopened.TryDequeue(out var next))
            {
                if (Open(next.File, next.Index) is not { } opened)
                    continue;
                open.Add(opened);
                if (opened.Glyph(character) != 0)
                    face = opened;
            }
            if (face is null)
                Log.Warning($"no font on this computer has the character U+{character:X4}");
            return known[character] = face;
        }
    }

    /// <summary>Opens a font file. Returns null for unreadable files and for fonts without outlines, such as coloured emoji.</summary>
    static FontFace? Open(string file, int index)
    {
        try
        {
            return new FontFace(File.ReadAllBytes(file), index);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    static IEnumerable<(string File, int Index)> Installed()
    {
        foreach (var font in AskFontconfig())
            yield return font;
        string[] folders = [.. Folders().Where(Directory.Exists)];
        foreach (string name in UsualFiles)
        {
            foreach (string folder in folders)
            {
                if (Directory.EnumerateFiles(folder, name, Searching).FirstOrDefault() is { } file)
                    yield return (file, 0);
            }
        }
    }

    static readonly EnumerationOptions Searching = new() { RecurseSubdirectories = true, IgnoreInaccessible = true, MatchCasing = MatchCasing.CaseInsensitive };

    static IEnumerable<string> Folders()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)];
        if (OperatingSystem.IsMacOS())
            return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts")];
    }

    /// <summary>Asks fontconfig on Linux for a list of fonts that complement each other.</summary>
    static List<(string File, int Index)> AskFontconfig()
    {
        List<(string, int)> found = [];
        if (!OperatingSystem.IsLinux())
            return found;
        try
        {
            using Process asked = Process.Start(new ProcessStartInfo("fc-match", ["-s", "sans:lang=zh-cn", "--format", "%{file}\t%{index}\n"])
            {
                RedirectStandardOutput = true, RedirectStandardError = true
            })!;
            while (asked.StandardOutput.ReadLine() is { } line)
            {
                string[] cells = line.Split('\t');
                // the upper half of the index is the variation of the font, which has the same outlines
                if (cells.Length == 2 && int.TryParse(cells[1], out int index))
                    found.Add((cells[0], index & 0xFFFF));
            }
        }
        catch (Win32Exception)
        {
            // without fontconfig, the usual files are searched for
        }
        return found;
    }
}
