namespace Saltwing.Battle;

/// <summary>Converts a stick deflection into the lean of the model, both 0 to 1. The curve is flat around the centre and steep at full deflection.</summary>
public static class ResponseCurve
{
    readonly record struct Key(float At, float Value, float SlopeIn, float SlopeOut);

    static readonly Key[] keys =
    [
        new(0f, 0f, 0f, 1f),
        new(0.45f, 0.158f, 0.88f, 0.88f),
        new(0.75f, 0.497f, 1.566f, 1.566f),
        new(1f, 1f, 2.16f, 2.16f),
    ];

    public static float At(float stick)
    {
        if (stick <= 0f)
            return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            if (stick < keys[i].At)
                return Between(keys[i - 1], keys[i], stick);
        }
        return keys[^1].Value;
    }

    static float Between(in Key a, in Key b, float at)
    {
        float width = b.At - a.At, t = (at - a.At) / width, t2 = t * t, t3 = t2 * t;
        return (2f * t3 - 3f * t2 + 1f) * a.Value + (t3 - 2f * t2 + t) * width * a.SlopeOut
            + (3f * t2 - 2f * t3) * b.Value + (t3 - t2) * width * b.SlopeIn;
    }
}
