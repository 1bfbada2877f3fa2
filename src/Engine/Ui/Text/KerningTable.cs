/*
 * Reads pair corrections from a font's positioning table. The constructor follows the features
 * tagged "kern" to their lookups and keeps the usable subtables of each. Between then searches
 * these: coverage tells whether a subtable knows the left glyph, and a sorted list of pairs or a
 * grid of classes gives the value.
 */
using System.Numerics;
using System.Text;

namespace Saltwing.Engine.Ui;

/// <summary>Corrections to the distance between pairs of glyphs.</summary>
sealed class KerningTable
{
    const int PairLookup = 2, ExtensionLookup = 9, AdvanceBit = 4;

    /// <summary>The kerning lookups. Each is a list of subtables, of which the first with an entry for the pair applies.</summary>
    readonly List<FontTable[]> lookups = [];

    public KerningTable(FontTable positions)
    {
        FontTable features = positions.From(positions.U16(6));
        FontTable all = positions.From(positions.U16(8));
        // Several features may name the same lookup. The set keeps it once, as Between adds up the
        // lookups and would count its value twice.
        var wanted = new SortedSet<int>();
        for (int i = 0; i < features.U16(0); i++)
        {
            if (Encoding.ASCII.GetString(features.Bytes(2 + 6 * i, 4)) != "kern")
                continue;
            FontTable feature = features.From(features.U16(2 + 6 * i + 4));
            for (int k = 0; k < feature.U16(2); k++)
                wanted.Add(feature.U16(4 + 2 * k));
        }
        foreach (int index in wanted)
            lookups.Add([.. PairTables(all.From(all.U16(2 + 2 * index)))]);
    }

    /// <summary>Correction for a pair of glyphs, in the units of the font.</summary>
    public int Between(int left, int right)
    {
        int sum = 0;
        foreach (FontTable[]? lookup in lookups)
        {
            foreach (FontTable table in lookup)
            {
                // Null lets the next subtable try. A value of 0 is an entry too and ends the
                // search in this lookup.
                if (Find(table, left, right) is not { } value)
                    continue;
                sum += value;
                break;
            }
        }
        return sum;
    }

    static IEnumerable<FontTable> PairTables(FontTable lookup)
    {
        for (int i = 0; i < lookup.U16(4); i++)
        {
            FontTable table = lookup.From(lookup.U16(6 + 2 * i));
            int type = lookup.U16(0);
            // An extension holds the real type and a 32-bit offset that counts from the extension
            // itself. Both are read before either variable changes.
            if (type == ExtensionLookup)
                (type, table) = (table.U16(2), table.From(table.I32(4)));
            // Subtables whose first value has no advance are left out, so Find can rely on that
            // field.
            if (type == PairLookup && (table.U16(4) & AdvanceBit) != 0)
                yield return table;
        }
    }

    static int? Find(FontTable table, int left, int right)
    {
        int covered = CoverageIndex(table.From(table.U16(2)), left);
        if (covered < 0)
            return null;
        int firstSize = ValueSize(table.U16(4)), bothSizes = firstSize + ValueSize(table.U16(6));
        // Minus binds tighter than &, so the mask is 3 and leaves the fields stored before the
        // advance. Format 5 has one of them, so the advance lies 2 bytes into the value.
        int advance = ValueSize(table.U16(4) & AdvanceBit - 1);
        if (table.U16(0) == 1)
            return InPairs(table.From(table.U16(10 + 2 * covered)), right, 2 + bothSizes, advance);

        int leftClass = ClassOf(table.From(table.U16(8)), left), rightClass = ClassOf(table.From(table.U16(10)), right);
        // Rows are left classes, columns right ones. With 10 right classes and 2 bytes per cell,
        // classes 2 and 3 give 16 + 23 * 2 = 62.
        return table.I16(16 + (leftClass * table.U16(14) + rightClass) * bothSizes + advance);
    }

    static int? InPairs(FontTable pairs, int right, int size, int advance)
    {
        int low = 0, high = pairs.U16(0) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, entry = 2 + size * middle, glyph = pairs.U16(entry);
            if (glyph == right)
                return pairs.I16(entry + 2 + advance);
            if (glyph < right)
                low = middle + 1;
            else
                high = middle - 1;
        }
        return null;
    }

    static int ValueSize(int format) => 2 * BitOperations.PopCount((uint)format);

    static int CoverageIndex(FontTable coverage, int glyph)
    {
        // Format 2 lists ranges with the index of their first glyph: if a range starts at glyph 40
        // with index 7, glyph 42 gets 9.
        bool ranges = coverage.U16(0) == 2;
        int size = ranges ? 6 : 2, low = 0, high = coverage.U16(2) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, entry = 4 + size * middle;
            int first = coverage.U16(entry), last = ranges ? coverage.U16(entry + 2) : first;
            if (glyph < first)
                high = middle - 1;
            else if (glyph > last)
                low = middle + 1;
            else
                return ranges ? coverage.U16(entry + 4) + glyph - first : middle;
        }
        return -1;
    }

    /// <summary>
    /// A glyph that the table does not list gets class 0, which has its own row and column in the
    /// grid.
    /// </summary>
    static int ClassOf(FontTable classes, int glyph)
    {
        if (classes.U16(0) == 1)
        {
            int offset = glyph - classes.U16(2);
            return offset >= 0 && offset < classes.U16(4) ? classes.U16(6 + 2 * offset) : 0;
        }
        int low = 0, high = classes.U16(2) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, entry = 4 + 6 * middle;
            if (glyph < classes.U16(entry))
                high = middle - 1;
            else if (glyph > classes.U16(entry + 2))
                low = middle + 1;
            else
                return classes.U16(entry + 4);
        }
        return 0;
    }
}
