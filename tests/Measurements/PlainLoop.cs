using System.Runtime.CompilerServices;

namespace Saltwing.Measurements;

/// <summary>
/// A loop of plain arithmetic, for comparison. It slows down together with the game when the processor is slow or hot, or when other programs share
/// its cores. Counted in turns of this loop, the game takes much the same time then.
/// </summary>
static class PlainLoop
{
    const int Turns = 100_000;

    static int result;

    /// <summary>Milliseconds that a thousand turns take at the moment.</summary>
    public static double Thousand() => Cpu.Time(static () => result += Turn()) * 1000 / Turns;

    /// <summary>Several sums at once, because a chain of single steps would not notice other programs on the same core.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static int Turn()
    {
        int a = 1, b = 2, c = 3, d = 4, e = 5, f = 6;
        for (int i = 0; i < Turns; i++)
        {
            a += i;
            b ^= a;
            c += i * 3;
            d ^= c;
            e += i;
            f ^= e;
            a ^= 7;
            c ^= 9;
            e ^= 11;
        }
        return a + b + c + d + e + f;
    }
}
