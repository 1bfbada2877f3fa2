using Saltwing.Engine;

namespace Saltwing.Journeys;

/// <summary>Repeats the last pressed key while it is held, as real keyboards do.</summary>
sealed class KeyRepeat
{
    const double Delay = 0.5, Pause = 0.04;

    Key key;
    double next;

    public void Step(World world)
    {
        Input input = world.Input;
        double now = world.Clock.RealTime;
        foreach (Stroke stroke in input.Strokes)
            (key, next) = stroke.Key == Key.None ? (key, next) : (stroke.Key, now + Delay);
        if (!input.Held(key))
            key = Key.None;
        for (; key != Key.None && next <= now; next += Pause)
            input.Repeat(key);
    }
}
