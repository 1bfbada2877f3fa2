using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A finger on the screen, or the mouse with its left button down. One quick tap can begin and end in
/// the same frame.</summary>
/// <param name="After">how many strokes of the frame in which it began came before it</param>
public readonly record struct Touch(int Id, Vector2 Start, Vector2 Position, Vector2 Moved, bool Began, bool Ended, int After = 0)
{
    public const int Mouse = 0;
}
