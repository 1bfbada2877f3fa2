using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A finger on the screen, or the mouse with its left button down. A quick tap can begin and end in the same frame.</summary>
/// <param name="After">number of key strokes in the same frame that came before the touch began</param>
public readonly record struct Touch(int Id, Vector2 Start, Vector2 Position, Vector2 Moved, bool Began, bool Ended, int After = 0)
{
    public const int Mouse = 0;
}
