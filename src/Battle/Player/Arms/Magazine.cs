namespace Saltwing.Battle;

/// <summary>The rounds of a weapon. Each of them is reloaded separately.</summary>
public sealed class Magazine(Clock clock, int capacity)
{
    struct Round
    {
        public double Left, Back;
        public bool Away;
    }

    Round[] rounds = new Round[capacity];

    public int Capacity => rounds.Length;

    public int Ready
    {
        get
        {
            int ready = 0;
            foreach (ref readonly Round round in rounds.AsSpan())
                ready += round.Away ? 0 : 1;
            return ready;
        }
    }

    /// <summary>Seconds until the next round is ready; 0 while there is one.</summary>
    public float SecondsLeft
    {
        get
        {
            double next = double.PositiveInfinity;
            foreach (ref readonly Round round in rounds.AsSpan())
            {
                if (!round.Away)
                    return 0f;
                next = Math.Min(next, round.Back);
            }
            return rounds.Length == 0 ? 0f : (float)Math.Max(next - clock.Time, 0.0);
        }
    }

    /// <summary>Reload progress of a round, 0 to 1.</summary>
    public float Share(int round) =>
        rounds[round] is { Away: true } r ? Smooth.Clamp01((float)((clock.Time - r.Left) / Math.Max(r.Back - r.Left, 1e-3))) : 1f;

    /// <returns>index of the round that has been taken, or −1 if none is ready</returns>
    public int Take(float reload)
    {
        int first = Array.FindIndex(rounds, static round => !round.Away);
        if (first >= 0)
            rounds[first] = new Round { Away = true, Left = clock.Time, Back = clock.Time + reload };
        return first;
    }

    /// <returns>index of a round that has been reloaded since the last call, or −1 if there is none</returns>
    public int Return()
    {
        for (int i = 0; i < rounds.Length; i++)
        {
            if (!rounds[i].Away || clock.Time < rounds[i].Back)
                continue;
            rounds[i].Away = false;
            return i;
        }
        return -1;
    }

    /// <summary>Changes the capacity and makes all rounds ready.</summary>
    public void Fill(int capacity) => rounds = new Round[capacity];
}
