namespace Saltwing.Engine;

readonly record struct CellRange(byte X0, byte Z0, byte X1, byte Z1);

/// <summary>A flat grid over x and z to find the colliders near a position. Cells at the border also hold everything outside the grid. It allocates
/// memory only when it grows.</summary>
sealed class Grid
{
    public const int Side = 128;
    const float CellSize = 160f;
    const float Corner = -CellSize * Side / 2;

    public readonly record struct Entry(int Slot, int Next);

    readonly int[] first = new int[Side * Side];
    readonly int[] layers = new int[Side * Side];
    Entry[] entries = new Entry[1024];
    int used, free = -1;

    public Grid() => Array.Fill(first, -1);

    public static int Cell(float place) => (int)Math.Clamp((place - Corner) / CellSize, 0f, Side - 1);

    /// <summary>Lower border of a column; the first column has none.</summary>
    public static float Begin(int cell) => cell == 0 ? float.NegativeInfinity : Corner + cell * CellSize;

    public static float End(int cell) => cell == Side - 1 ? float.PositiveInfinity : Corner + (cell + 1) * CellSize;

    public ref readonly Entry this[int entry] => ref entries[entry];

    public ReadOnlySpan<Entry> Entries => entries;

    /// <summary>First entry of a cell, or −1.</summary>
    public int First(int x, int z) => first[z * Side + x];

    /// <summary>Layers of the colliders in a cell, as a mask. It may hold more than the cell still contains.</summary>
    public int Layers(int x, int z) => layers[z * Side + x];

    public void Add(int slot, int layer, CellRange range)
    {
        for (int z = range.Z0; z <= range.Z1; z++)
        {
            for (int x = range.X0; x <= range.X1; x++)
            {
                int cell = z * Side + x;
                int entry = free;
                if (entry >= 0)
                {
                    free = entries[entry].Next;
                }
                else
                {
                    if (used == entries.Length)
                        Array.Resize(ref entries, used * 2);
                    entry = used++;
                }
                entries[entry] = new Entry(slot, first[cell]);
                first[cell] = entry;
                layers[cell] |= layer;
            }
        }
    }

    public void Remove(int slot, CellRange range)
    {
        for (int z = range.Z0; z <= range.Z1; z++)
        {
            for (int x = range.X0; x <= range.X1; x++)
            {
                int cell = z * Side + x;
                int before = -1, entry = first[cell];
                while (entries[entry].Slot != slot)
                {
                    before = entry;
                    entry = entries[entry].Next;
                }
                int next = entries[entry].Next;
                if (before < 0)
                    first[cell] = next;
                else
                    entries[before] = entries[before] with { Next = next };
                entries[entry] = new Entry(-1, free);
                free = entry;
                if (first[cell] < 0)
                    layers[cell] = 0;
            }
        }
    }
}
