using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Broken glass.</summary>
public static partial class Looks
{
    /// <summary>A bullet hole with cracks in a star shape and finer ones between them. The rotation of the object varies the pattern.</summary>
    static void BulletHole(Canvas c, UiObject o)
    {
        const int Rays = 11, Joints = 3;
        const float Hole = 0.05f, Crushed = 0.12f;
        float reach = o.Width / 2, seed = o.Rotation;
        Vector2 middle = o.Size / 2;
        Span<Vector2> star = stackalloc Vector2[Rays * Joints];
        for (int i = 0; i < Rays; i++)
        {
            float length = reach * (0.35f + 0.65f * Odd(seed, i)), turn = (i + 0.7f * Odd(seed, i + 20)) / Rays;
            Vector2 from = middle;
            for (int j = 0; j < Joints; j++)
            {
                float along = (j + 1f) / Joints, bend = 0.05f * (Odd(seed, i * Joints + j + 40) - 0.5f);
                (float sin, float cos) = MathF.SinCos((turn + bend) * MathF.Tau);
                Vector2 to = middle + new Vector2(cos, sin) * (length * along);
                Crack(c, from, to, 2.4f * (1f - (float)j / Joints), 2.4f * (1f - along), 0.95f - 0.5f * along);
                star[i * Joints + j] = from = to;
            }
        }
        for (int i = 0; i < Rays; i++)
        {
            for (int j = 0; j < Joints - 1; j++)
            {
                if (Odd(seed, i * Joints + j + 80) < 0.6f - 0.2f * j)
                    Crack(c, star[i * Joints + j], star[(i + 1) % Rays * Joints + j], 0.9f, 0.5f, 0.45f);
            }
        }
        c.Disc(middle, reach * Crushed, White.Fade(0.45f));
        c.Disc(middle, reach * Hole, Palette.GlassBottom.Fade(0.85f));
    }

    /// <summary>Draws a crack with a bright and a dark side, so that it is visible in front of clouds and sea.</summary>
    static void Crack(Canvas c, Vector2 from, Vector2 to, float wide, float narrow, float cover)
    {
        Vector2 way = Vector2.Normalize(to - from), side = new(-way.Y, way.X);
        Colour light = White.Fade(cover), dark = Palette.GlassBottom.Fade(cover * 0.6f);
        c.Fill([from, to, to + side * narrow, from + side * wide], [dark, dark, dark.Fade(0f), dark.Fade(0f)]);
        c.Fill([from - side * wide / 2f, to - side * narrow / 2f, to, from], [light, light, light, light]);
    }

    /// <summary>Reproducible random number from 0 to 1.</summary>
    static float Odd(float seed, int number)
    {
        float wave = MathF.Sin(seed * 12.9898f + number * 78.233f) * 43758.547f;
        return wave - MathF.Floor(wave);
    }
}
