using System.ComponentModel;
using System.Diagnostics;

namespace Saltwing.Engine.Ui;

/// <summary>Fonts of this computer, for characters that the game's own font lacks, Chinese above all. Each is opened only when the ones before do
/// not do.</summary>
public sealed class SystemFonts
{
    /// <summary>Where fontconfig cannot be asked. The likeliest first; names without a folder are looked for in all of them.</summary>
    static readonly string[] UsualFiles =
    [
        "msyh.ttc", "Deng.ttf", "simhei.ttf", "simsun.ttc", "msjh.ttc", "seguisym.ttf",
        "PingFang.ttc", "Hiragino Sans GB.ttc", "STHeiti Light.ttc", "Arial Unicode.ttf", "Apple Symbols.ttf",
        "NotoSansCJK-Regular.ttc", "NotoSansSC-Regular.otf", "wqy-microhei.ttc", "DroidSansFallbackFull.ttf", "DroidSansFallback.ttf", "DejaVuSans.ttf"
    ];

    readonly Lock turn = new();
    readonly Queue<(string File, int Index)> unopened;
    readonly List<FontFace> open = [];
    readonly Dictionary<int, FontFace?> known = [];

    /// <summary>Looks for Chinese at once, on another thread: the first foreign name may come up in the middle of a fight.</summary>
    public SystemFonts() : this(Installed()) => Task.Run(() => With('中'));

    internal SystemFonts(IEnumerable<(string File, int Index)> files) => unopened = new(files);

    /// <summary>The first font that has the character.</summary>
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

    /// <summary>Fonts of pictures, like coloured emoji, have no outlines and are passed over.</summary>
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

    /// <summary>Linux knows which fonts complete one another; the answer leaves out those that add nothing.</summary>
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
                // The upper half of the number says which variation of the font; the outlines are the same.
                if (cells.Length == 2 && int.TryParse(cells[1], out int index))
                    found.Add((cells[0], index & 0xFFFF));
            }
        }
        catch (Win32Exception)
        {
            // Without fontconfig the usual places have to do.
        }
        return found;
    }
}
