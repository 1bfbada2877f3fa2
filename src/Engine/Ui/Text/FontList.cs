namespace Saltwing.Engine.Ui;

/// <summary>An indexed list of byte strings of different lengths.</summary>
readonly struct FontList(FontTable table)
{
    readonly bool exists = true;

    public int Count => exists ? table.U16(0) : 0;

    /// <summary>The data after the list.</summary>
    public FontTable After => Count == 0 ? table.From(2) : table.From(Data + Offset(Count));

    public ReadOnlySpan<byte> this[int index] => table.Bytes(Data + Offset(index), Offset(index + 1) - Offset(index));

    int OffsetSize => table.Byte(2);

    /// <summary>Start of the data, less 1 because the offsets count from 1.</summary>
    int Data => 3 + (Count + 1) * OffsetSize - 1;

    int Offset(int index)
    {
        int value = 0;
        for (int i = 0; i < OffsetSize; i++)
            value = value << 8 | table.Byte(3 + index * OffsetSize + i);
        return value;
    }
}
