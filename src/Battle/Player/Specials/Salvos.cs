namespace Saltwing.Battle;

/// <summary>Fires shots at equal intervals. Several salvos can run at once.</summary>
sealed class Salvos(float gap, Action<int> shot)
{
    readonly List<(int Fired, int Shots, double Next)> running = [];

    /// <summary>Begins a salvo. Its first shot is fired at once.</summary>
    public void Begin(Clock clock, int shots)
    {
        running.Add((0, shots, clock.Time));
        Step(clock);
    }

    public void Step(Clock clock)
    {
        for (int i = running.Count - 1; i >= 0; i--)
        {
            var (fired, shots, next) = running[i];
            while (fired < shots && clock.Time >= next)
            {
                shot(fired++);
                next += gap;
            }
            if (fired < shots)
                running[i] = (fired, shots, next);
            else
                running.RemoveAt(i);
        }
    }
}
