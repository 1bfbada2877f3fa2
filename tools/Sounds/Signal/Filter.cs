namespace Saltwing.Sounds;

enum Cut { Low, Band, High }

/// <summary>A two-pole filter that stays stable while its frequency changes.</summary>
struct Filter(Cut cut, double q = 0.707, int rate = Audio.EffectRate)
{
    const double HighestShare = 0.47; // of the sample rate; at a half the tangent is infinite

    readonly double damping = 1 / q;
    double g, a1, a2, a3;
    double first, second;

    public void Tune(double hertz)
    {
        g = Math.Tan(Math.PI * Math.Clamp(hertz / rate, 0.0001, HighestShare));
        a1 = 1 / (1 + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }

    public double Step(double input)
    {
        double rest = input - second;
        double band = a1 * first + a2 * rest;
        double low = second + a2 * first + a3 * rest;
        first = 2 * band - first;
        second = 2 * low - second;
        return cut switch
        {
            Cut.Low => low,
            Cut.Band => band * damping,
            _ => input - damping * band - low,
        };
    }
}
