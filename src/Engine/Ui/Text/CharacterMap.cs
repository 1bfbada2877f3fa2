/*
 * Reads a font's character table and looks up glyph numbers in it by binary search. The
 * constructor chooses one subtable, and Glyph then sends each lookup to the search that fits its
 * format. If neither known format is present, format stays 0 and the lookup gives 0 without
 * touching the unset map.
 */
namespace Saltwing.Engine.Ui;

/// <summary>Maps characters to the glyphs of a font.</summary>
sealed class CharacterMap
{
    const int Basic = 4, Full = 12;

    readonly FontTable map;
    readonly int format;

    public CharacterMap(FontTable table)
    {
        // Records are 8 bytes from offset 4, with the subtable's offset in their second half.
        // Format 12 wins over 4 in whatever order they come.
        for (int i = 0; i < table.U16(2); i++)
        {
            FontTable found = table.From(table.I32(4 + 8 * i + 4));
            int itsFormat = found.U16(0);
            if (itsFormat is Basic or Full && itsFormat > format)
                (map, format) = (found, itsFormat);
        }
    }

    /// <summary>Glyph of a character, 0 when the font does not have it.</summary>
    public int Glyph(int character) => format switch
    {
        Full => FromGroups(character),
        Basic when character <= 0xFFFF => FromSegments(character),
        _ => 0
    };

    int FromGroups(int character)
    {
        int low = 0, high = map.I32(12) - 1;
        while (low <= high)
        {
            // Groups are 12 bytes: first character, last character, glyph of the first.
            int middle = (low + high) / 2, group = 16 + 12 * middle;
            if (character < map.I32(group))
                high = middle - 1;
            else if (character > map.I32(group + 4))
                low = middle + 1;
            else
                return map.I32(group + 8) + character - map.I32(group);
        }
        return 0;
    }

    int FromSegments(int character)
    {
        // The table stores twice the segment count, which is also the byte length of each parallel
        // array.
        int doubled = map.U16(6), low = 0, high = doubled / 2 - 1;
        while (low < high)
        {
            // Finds the first segment whose last character is not below the one sought; its start
            // is checked afterwards.
            int middle = (low + high) / 2;
            if (map.U16(14 + 2 * middle) < character)
                low = middle + 1;
            else
                high = middle;
        }
        int starts = 16 + doubled + 2 * low, shifts = starts + doubled, offsets = shifts + doubled;
        int first = map.U16(starts), offset = map.U16(offsets);
        if (character < first)
            return 0;
        // The sum wraps at 65,536: character 65 with shift 65,507 gives glyph 36.
        if (offset == 0)
            return character + map.U16(shifts) & 0xFFFF;
        // A nonzero offset counts from the place where it is itself stored.
        int glyph = map.U16(offsets + offset + 2 * (character - first));
        return glyph == 0 ? 0 : glyph + map.U16(shifts) & 0xFFFF;
    }
}
