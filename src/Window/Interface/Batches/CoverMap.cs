using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>A rough map of the occupied parts of the screen, in cells slightly smaller than the gap between two panels.</summary>
sealed class CoverMap
{
    const int Columns = 128, Rows = 144;

    readonly UInt128[] rows = new UInt128[Rows];

    public void Clear() => Array.Clear(rows);

    public void Add(Vector2 low, Vector2 high, Vector2 screen)
    {
        var (mask, top, bottom) = Cells(low, high, screen);
        for (int row = top; row <= bottom; row++)
            rows[row] |= mask;
    }

    public bool Touches(Vector2 low, Vector2 high, Vector2 screen)
    {
        var (mask, top, bottom) = Cells(low, high, screen);
        for (int row = top; row <= bottom; row++)
        {
            if ((rows[row] & mask) != 0)
                return true;
        }
        return false;
    }

    static (UInt128 Mask, int Top, int Bottom) Cells(Vector2 low, Vector2 high, Vector2 screen)
    {
        // slightly reduced, so that two neighbours with a common edge on the grid share no cell
        const float Hair = 0.25f;
        int left = Cell((low.X + Hair) / screen.X, Columns), right = Cell((high.X - Hair) / screen.X, Columns);
        int top = Cell((low.Y + Hair) / screen.Y, Rows), bottom = Cell((high.Y - Hair) / screen.Y, Rows);
        UInt128 mask = UInt128.MaxValue >> (Columns - 1 - Math.Max(0, right - left)) << left;
        return (mask, top, bottom);
    }

    static int Cell(float part, int count) => Math.Clamp((int)(part * count), 0, count - 1);
}
