/*
 * Reads the directory of a font file once and hands out its tables by their four-letter tags.
 * Callers test optional tables with Has, since the indexer throws for a missing one.
 */
using System.Text;

namespace Saltwing.Engine.Ui;

/// <summary>The tables of one font in an OpenType file, which may be a collection of several fonts.</summary>
sealed class FontFile
{
    readonly Dictionary<string, FontTable> tables = [];

    public FontFile(byte[] bytes, int index = 0)
    {
        var file = new FontTable(bytes, 0);
        // In a collection, the offsets of the fonts begin at byte 12.
        int start = Tag(file, 0) == "ttcf" ? file.I32(12 + 4 * index) : 0;
        int count = file.U16(start + 4);
        for (int i = 0; i < count; i++)
        {
            int entry = start + 12 + 16 * i;
            // Table offsets count from the start of the file, even in a collection, so start is
            // not added.
            tables[Tag(file, entry)] = file.From(file.I32(entry + 8));
        }
    }

    public bool Has(string tag) => tables.ContainsKey(tag);

    public FontTable this[string tag] =>
        tables.TryGetValue(tag, out FontTable table) ? table : throw new InvalidDataException($"the font has no table {tag}");

    static string Tag(FontTable table, int at) => Encoding.ASCII.GetString(table.Bytes(at, 4));
}
