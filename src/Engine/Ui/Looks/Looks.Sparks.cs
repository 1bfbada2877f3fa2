using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Hits on the plane that the player flies.</summary>
public static partial class Looks
{
    /// <summary>Sparks that fly apart while the object fades. Its turn makes each burst different.</summary>
    static void BulletHole(Canvas c, UiObject o)
    {
        const int Sparks = 16;
        const float Begin = 0.15f, Length = 0.3f, Wide = 3f;
        float reach = o.Width / 2 * (1f - Length), seed = o.Rotation, flown = Begin + (1f - Begin) * (1f - o.Alpha);
        Vector2 middle = o.Size / 2;
        for (int i = 0; i < Sparks; i++)
        {
            float speed = 0.3f + 0.7f * Odd(seed, i), thick = Wide * (0.4f + 0.6f * Odd(seed, i + 40));
            (float sin, float cos) = MathF.SinCos((i + Odd(seed, i + 20)) / Sparks * MathF.Tau);
            Vector2 way = new(cos, sin), side = new Vector2(-sin, cos) * (thick / 2);
            Vector2 tail = middle + way * (reach * speed * flown), head = tail + way * (o.Width / 2 * Length * speed);
            Colour hot = Colour.Lerp(Palette.Gold, White, 0.5f), cold = Palette.Gold.Fade(0f);
            c.Fill([tail - side / 3, head - side, head + side, tail + side / 3], [cold, hot, hot, cold]);
        }
    }

    /// <summary>Some number from 0 to 1, always the same for the same two.</summary>
    static float Odd(float seed, int number)
    {
        float wave = MathF.Sin(seed * 12.9898f + number * 78.233f) * 43758.547f;
        return wave - MathF.Floor(wave);
    }
}
