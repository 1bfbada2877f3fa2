/*
 * Finds the drawing program of a glyph and the shared pieces it may call, then lets a GlyphProgram
 * draw it with the given pen. The constructor walks the lists at the start of the font, reads the
 * top settings and from them locates the programs and the shared pieces. Draw only picks the
 * group's pieces, so the fields stay unchanged after construction.
 */
namespace Saltwing.Engine.Ui;

/// <summary>
/// Outlines of cubic curves, the compact form that most large Chinese fonts have: a small program for each glyph,
/// with shared pieces. Fonts of that size divide their glyphs into groups, each with shared pieces of its own.
/// </summary>
sealed class CubicOutlines : IGlyphOutlines
{
    const int ProgramsKey = 17, PrivateKey = 18, SharedKey = 19, GroupsKey = 12 << 8 | 36, GroupOfGlyphKey = 12 << 8 | 37;

    readonly FontList programs, sharedByAll;
    readonly FontList[] sharedByGroup;
    readonly FontTable groupOfGlyph;
    readonly bool hasGroups;

    public CubicOutlines(FontTable font)
    {
        var names = new FontList(font.From(font.Byte(2)));
        // These lists follow one another without stored positions, so each is found only through
        // the end of the one before. The names and strings are read just for that.
        var tops = new FontList(names.After);
        var strings = new FontList(tops.After);
        sharedByAll = new FontList(strings.After);
        Dictionary<int, int[]> top = Settings(tops[0]);
        programs = new FontList(font.From(top[ProgramsKey][0]));
        hasGroups = top.ContainsKey(GroupsKey);
        if (!hasGroups)
        {
            // Without groups there is a single set of pieces, which Draw takes at index 0.
            sharedByGroup = [Shared(font, top)];
            return;
        }
        groupOfGlyph = font.From(top[GroupOfGlyphKey][0]);
        var groups = new FontList(font.From(top[GroupsKey][0]));
        sharedByGroup = [.. Enumerable.Range(0, groups.Count).Select(i => Shared(font, Settings(groups[i])))];
    }

    public void Draw(int glyph, OutlinePen pen) =>
        new GlyphProgram(pen, sharedByAll, sharedByGroup[hasGroups ? GroupOf(glyph) : 0]).Run(programs[glyph]);

    int GroupOf(int glyph)
    {
        // Form 0 stores one group byte per glyph. Otherwise there are 3-byte ranges, each a first
        // glyph and a group.
        if (groupOfGlyph.Byte(0) == 0)
            return groupOfGlyph.Byte(1 + glyph);
        int low = 0, high = groupOfGlyph.U16(1) - 1;
        while (low < high)
        {
            // Rounding up is needed because low = middle must make progress: with low 0 and high
            // 1, rounding down would repeat forever.
            int middle = (low + high + 1) / 2;
            if (groupOfGlyph.U16(3 + 3 * middle) <= glyph)
                low = middle;
            else
                high = middle - 1;
        }
        return groupOfGlyph.Byte(5 + 3 * low);
    }

    static FontList Shared(FontTable font, Dictionary<int, int[]> owner)
    {
        // The entry holds length, then offset. A font without it gets the default list, whose
        // Count is 0, so calls into it are skipped.
        if (!owner.TryGetValue(PrivateKey, out int[]? place))
            return default;
        Dictionary<int, int[]> own = Settings(font.From(place[1]).Bytes(0, place[0]));
        // This offset counts from the start of the private settings, not from that of the font.
        return own.TryGetValue(SharedKey, out int[]? offset) ? new FontList(font.From(place[1] + offset[0])) : default;
    }

    /// <summary>Reads settings, each a list of whole numbers followed by its key. Fractions are read as 0, because none of the keys used here has
    /// them.</summary>
    static Dictionary<int, int[]> Settings(ReadOnlySpan<byte> data)
    {
        var found = new Dictionary<int, int[]>();
        var numbers = new List<int>();
        for (int i = 0; i < data.Length;)
        {
            int b = data[i++];
            switch (b)
            {
                case 12:
                    // Two-byte keys are combined as in the constants above, so they can't collide
                    // with one-byte keys.
                    Take(12 << 8 | data[i++]);
                    break;
                case < 22:
                    Take(b);
                    break;
                case 28:
                    numbers.Add((short)(data[i] << 8 | data[i + 1]));
                    i += 2;
                    break;
                case 29:
                    numbers.Add(data[i] << 24 | data[i + 1] << 16 | data[i + 2] << 8 | data[i + 3]);
                    i += 4;
                    break;
                case 30:
                    // Fractions are packed as half bytes ending with 15. If that mark is in the
                    // upper half, the lower one is filled with 15 too, so testing the lower half
                    // is enough.
                    while ((data[i++] & 15) != 15)
                    {
                    }
                    numbers.Add(0);
                    break;
                case < 247:
                    numbers.Add(b - 139);
                    break;
                case < 251:
                    // Two bytes cover 108 to 1131: 247, 0 gives 108 and 250, 255 gives 1131. The
                    // next case mirrors this for negative numbers.
                    numbers.Add((b - 247) * 256 + data[i++] + 108);
                    break;
                default:
                    numbers.Add(-(b - 251) * 256 - data[i++] - 108);
                    break;
            }
        }
        return found;

        void Take(int key)
        {
            // The numbers are copied to an array before the list is cleared for the next key.
            found[key] = [.. numbers];
            numbers.Clear();
        }
    }
}
