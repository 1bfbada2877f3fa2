/*
 * Runs the byte code of one glyph and passes its moves, lines and curves to the pen. Run decodes
 * numbers and commands, and hands drawing commands to Draw or Flex, which read their arguments
 * from the stack. Coordinates in the code are relative, so the current point is carried along and
 * the pen gets absolute positions. Shared pieces run on the same stack, point and hint count as
 * their caller, so an instance serves one glyph only.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Interprets the drawing program of a glyph. Numbers are pushed on a stack, and each command uses all of them.</summary>
sealed class GlyphProgram(OutlinePen pen, FontList sharedByAll, FontList sharedByGroup)
{
    /// <summary>
    /// Bounds the recursion, so that a piece that calls itself comes to an end.
    /// </summary>
    const int MostNested = 10;

    readonly List<float> stack = [];
    Vector2 at;
    /// <summary>
    /// Hints draw nothing, but their number decides how many mask bytes must be skipped.
    /// </summary>
    int hints;

    public void Run(ReadOnlySpan<byte> code) => Run(code, 0);

    /// <returns>true when the glyph is finished</returns>
    bool Run(ReadOnlySpan<byte> code, int depth)
    {
        for (int i = 0; i < code.Length;)
        {
            int b = code[i++];
            switch (b)
            {
                case 28:
                    stack.Add((short)(code[i] << 8 | code[i + 1]));
                    i += 2;
                    continue;
                case 255:
                    // Fixed-point number with 16 bits after the point: 98304 gives 1.5.
                    stack.Add((code[i] << 24 | code[i + 1] << 16 | code[i + 2] << 8 | code[i + 3]) / 65536f);
                    i += 4;
                    continue;
                case >= 251:
                    stack.Add(-(b - 251) * 256 - code[i++] - 108);
                    continue;
                case >= 247:
                    stack.Add((b - 247) * 256 + code[i++] + 108);
                    continue;
                case >= 32:
                    stack.Add(b - 139);
                    continue;

                // Calls leave with continue, not break, because the numbers still on the stack may
                // be arguments for commands inside the piece, and those it leaves may serve the
                // caller.
                case 10 or 29:
                    FontList shared = b == 10 ? sharedByGroup : sharedByAll;
                    if (stack.Count > 0 && depth < MostNested)
                    {
                        int index = (int)stack[^1] + Bias(shared.Count);
                        stack.RemoveAt(stack.Count - 1);
                        // True means that the piece ended the whole glyph, so the callers must
                        // stop too.
                        if (index >= 0 && index < shared.Count && Run(shared[index], depth + 1))
                            return true;
                    }
                    continue;
                case 11:
                    return false;
                case 14:
                    return true;

                case 1 or 3 or 18 or 23:
                    // A hint takes two numbers. The division drops an odd one, which is the
                    // glyph's width.
                    hints += stack.Count / 2;
                    break;
                case 19 or 20:
                    // Numbers still waiting here are further hints without a command of their own.
                    // They must be counted before the mask, which has one bit per hint: 9 hints
                    // take 2 bytes, and a wrong count would read mask bytes as commands.
                    hints += stack.Count / 2;
                    i += (hints + 7) / 8;
                    break;
                case 12:
                    Flex(code[i++]);
                    break;
                default:
                    Draw(b);
                    break;
            }
            stack.Clear();
        }
        return false;
    }

    /// <summary>
    /// Stored indices are shifted so that small lists fit the short number forms: with 500 pieces,
    /// −107 calls piece 0.
    /// </summary>
    static int Bias(int count) => count < 1240 ? 107 : count < 33900 ? 1131 : 32768;

    void Draw(int command)
    {
        int n = stack.Count;
        switch (command)
        {
            // a width may precede the arguments of the first move, so they are read from the end
            case 21 when n >= 2: Move(stack[n - 2], stack[n - 1]); break;
            case 22 when n >= 1: Move(stack[n - 1], 0); break;
            case 4 when n >= 1: Move(0, stack[n - 1]); break;
            case 5: Lines(0, n); break;
            case 6 or 7:
                // Lines alternate between the axes; command 6 starts horizontally and 7
                // vertically.
                for (int i = 0; i < n; i++)
                    Line((command == 6) == (i % 2 == 0) ? new(stack[i], 0) : new(0, stack[i]));
                break;
            case 8: Curves(0, n); break;
            // The last two numbers are a line after the curves: with 14, Curves uses 0 to 11 and
            // Lines the rest. Command 25 is the reverse, lines followed by one curve.
            case 24: Lines(Curves(0, n - 2), n); break;
            case 25: Curves(Lines(0, n - 6), n); break;
            case 26 or 27: SameDirection(command == 27); break;
            case 30 or 31: Turning(command == 31); break;
        }
    }

    /// <summary>
    /// Returns the index of the first unused number, so that Lines and Curves can be chained.
    /// </summary>
    int Lines(int i, int end)
    {
        for (; i + 2 <= end; i += 2)
            Line(new(stack[i], stack[i + 1]));
        return i;
    }

    int Curves(int i, int end)
    {
        for (; i + 6 <= end; i += 6)
            Curve(new(stack[i], stack[i + 1]), new(stack[i + 2], stack[i + 3]), new(stack[i + 4], stack[i + 5]));
        return i;
    }

    /// <summary>Draws curves that start and end horizontally, or start and end vertically.</summary>
    void SameDirection(bool level)
    {
        // One number beyond a multiple of four comes first and is the sideways part of the first
        // curve's start; the loop then resets it to 0.
        int i = stack.Count % 4;
        float aside = i == 1 ? stack[0] : 0;
        for (; i + 4 <= stack.Count; i += 4, aside = 0)
        {
            Vector2 middle = new(stack[i + 1], stack[i + 2]);
            if (level)
                Curve(new(stack[i], aside), middle, new(stack[i + 3], 0));
            else
                Curve(new(aside, stack[i]), middle, new(0, stack[i + 3]));
        }
    }

    /// <summary>Draws curves that alternate between a horizontal start with a vertical end, and the reverse.</summary>
    void Turning(bool level)
    {
        for (int i = 0; i + 4 <= stack.Count; i += 4, level = !level)
        {
            // Only the last curve can have a fifth number, which keeps its end from being exactly
            // level or upright. With 9 numbers, the first pass sees 9 left and the second 5.
            float rest = stack.Count - i == 5 ? stack[i + 4] : 0;
            Vector2 middle = new(stack[i + 1], stack[i + 2]);
            if (level)
                Curve(new(stack[i], 0), middle, new(rest, stack[i + 3]));
            else
                Curve(new(0, stack[i]), middle, new(stack[i + 3], rest));
        }
    }

    /// <summary>Draws two curves that together are nearly a straight line.</summary>
    void Flex(int kind)
    {
        List<float> s = stack;
        switch (kind)
        {
            case 35 when s.Count >= 12:
                Curves(0, 12);
                break;
            case 34 when s.Count >= 7:
                Curve(new(s[0], 0), new(s[1], s[2]), new(s[3], 0));
                // Using −s[2] brings the second curve back to the height at which the first began.
                Curve(new(s[4], 0), new(s[5], -s[2]), new(s[6], 0));
                break;
            case 36 when s.Count >= 9:
                Curve(new(s[0], s[1]), new(s[2], s[3]), new(s[4], 0));
                // The last step cancels the earlier vertical ones, so the end is level with the
                // start.
                Curve(new(s[5], 0), new(s[6], s[7]), new(s[8], -s[1] - s[3] - s[7]));
                break;
            case 37 when s.Count >= 11:
                // The sum of the first five steps shows the main direction. The final number goes
                // along that axis, and the other axis returns to its starting value.
                Vector2 sum = new(s[0] + s[2] + s[4] + s[6] + s[8], s[1] + s[3] + s[5] + s[7] + s[9]);
                Curves(0, 6);
                Curve(new(s[6], s[7]), new(s[8], s[9]), MathF.Abs(sum.X) > MathF.Abs(sum.Y) ? new(s[10], -sum.Y) : new(-sum.X, s[10]));
                break;
        }
    }

    void Move(float x, float y) => pen.Move(at += new Vector2(x, y));

    void Line(Vector2 by) => pen.Line(at += by);

    void Curve(Vector2 first, Vector2 second, Vector2 third)
    {
        // Each offset counts from the point before it, so the order of these steps matters. The
        // end becomes the current point for the next command.
        first += at;
        second += first;
        pen.Curve(first, second, at = second + third);
    }
}
