using System.Text;
using System.Text.RegularExpressions;

namespace Saltwing.Tables;

partial class Configs
{
    public class DirtyConfig : RowMap<DirtyConfigData>;

    /// <summary>A banned word.</summary>
    public class DirtyConfigData
    {
        public int id;
        public string prohibit = "";
        /// <summary>1 = only banned in names</summary>
        [Limits(0, 1)] public int inNames;
    }
}

/// <summary>Finds and masks banned words in names and chat.</summary>
public partial class DirtyConfigMgr : ConfigDataMgr<DirtyConfigMgr, Configs.DirtyConfig>
{
    const string Mask = "***";

    /// <summary>Progress of building the word tree, 0 to 1, shown during start-up.</summary>
    public static float initPro => Instance.progress;

    volatile float progress;
    volatile Node? tree;

    sealed class Node
    {
        public readonly Dictionary<char, Node> Next = [];
        public bool Ends;
    }

    public Configs.DirtyConfigData? GetByKey(string id) => tableData.Find(id);

    /// <summary>Builds the word tree on a worker thread. No words are found until it is complete.</summary>
    public Task StartBuildWordTree()
    {
        progress = 0;
        string[] words = tableData.mDataMap.Values.Where(row => row.inNames == 0).Select(row => row.prohibit).ToArray();
        return Task.Run(() => BuildWordTree(words));
    }

    public static bool HasBannedWords(string text) => FindBannedWords(text).Count > 0;

    /// <summary>Whether a name is banned. Names have additional banned words, and are also checked without special characters and case.</summary>
    public static bool IsBannedName(string name) => HasBannedWords(name) || Instance.ReplaceWords(name, "") != NormalizeText(name);

    /// <summary>Nothing in the game calls it.</summary>
    public static string MaskBannedWords(string text)
    {
        List<string> words = FindBannedWords(text);
        if (words.Count > 0 && !text.Contains(words[0]))
            text = StripText(text); // the words were interrupted
        int position = 0;
        foreach (string word in words)
        {
            position = text.IndexOf(word, position, StringComparison.Ordinal);
            text = text.Remove(position, word.Length).Insert(position, Mask);
            position += Mask.Length;
        }
        return text;
    }

    /// <summary>Banned words as they appear in the text. Words that are interrupted by spaces or punctuation are only searched for if there are no
    /// others.</summary>
    public static List<string> FindBannedWords(string text)
    {
        List<string> found = Scan(text);
        return found.Count > 0 ? found : Scan(StripText(text));
    }

    /// <summary>
    /// Number of characters from a position that match the word tree, 0 when they contain no complete word. It includes characters after
    /// a short word that could begin a longer one, so "abcx" gives 3 when "ab" and "abcd" are banned.
    /// </summary>
    public static int MatchLength(string text, int start, bool stripped)
    {
        if (stripped)
            text = StripText(text);
        Node? node = Instance.tree;
        bool ended = false;
        int length = 0;
        while (node is not null && start + length < text.Length && node.Next.TryGetValue(text[start + length], out node))
        {
            length++;
            ended |= node.Ends;
        }
        return ended ? length : 0;
    }

    /// <summary>Converts a new name to upper case, removes special characters, and masks each letter of banned words.</summary>
    public string ReplaceWords(string text, string mask)
    {
        text = NormalizeText(text);
        foreach (Configs.DirtyConfigData row in tableData.mDataMap.Values)
        {
            if (row.prohibit.Length > 0 && text.Contains(row.prohibit, StringComparison.OrdinalIgnoreCase))
            {
                string masked = new StringBuilder().Insert(0, mask, row.prohibit.Length).ToString();
                text = text.Replace(row.prohibit, masked, StringComparison.OrdinalIgnoreCase);
            }
        }
        return text;
    }

    public static string NormalizeText(string text) => Odd().Replace(text, "").ToUpperInvariant();

    public static string StripText(string text) => Separators().Replace(text, "");

    static List<string> Scan(string text)
    {
        var found = new List<string>();
        for (int position = 0; position < text.Length; position++)
        {
            int length = MatchLength(text, position, false);
            if (length == 0)
                continue;
            found.Add(text.Substring(position, length));
            position += length - 1;
        }
        return found;
    }

    void BuildWordTree(string[] words)
    {
        var root = new Node();
        for (int i = 0; i < words.Length; i++)
        {
            Node node = root;
            foreach (char letter in words[i])
            {
                if (!node.Next.TryGetValue(letter, out Node? next))
                    node.Next[letter] = next = new();
                node = next;
            }
            node.Ends = node != root;
            progress = (i + 1f) / words.Length;
        }
        tree = root;
        progress = 1;
    }

    [GeneratedRegex(@"[^\w\- ]")]
    private static partial Regex Odd();

    // punctuation within words and spaces between single letters, but not the space in "finish it" or the apostrophe in "who're"
    [GeneratedRegex(@"[\p{P}\p{S}-['’]]|(?<=\b\w\W*)\s(?=\W*\w\b)|(?<=\p{Lo}\W*)\s(?=\W*\p{Lo})")]
    private static partial Regex Separators();
}
