using System.Numerics;

namespace Saltwing.Window;

/// <summary>Makes clean pushes out of what the sticks and triggers of a gamepad report.</summary>
static class PadAxes
{
    /// <summary>Sticks never rest exactly in the middle, and worn ones do not reach their rim.</summary>
    const float Rest = 0.12f, Rim = 0.95f;

    /// <summary>The middle is round: a push that is nearly straight keeps the little that it has to the side.</summary>
    /// <param name="y">down, as gamepads report it</param>
    /// <returns>y up</returns>
    public static Vector2 Stick(float x, float y)
    {
        var push = new Vector2(x, -y);
        float length = push.Length();
        return length <= Rest ? Vector2.Zero : push / length * Math.Min(1f, (length - Rest) / (Rim - Rest));
    }

    /// <param name="reported">−1 untouched, 1 pulled</param>
    public static float Trigger(float reported) => Math.Clamp(((reported + 1f) / 2f - Rest) / (1f - Rest), 0f, 1f);

    public static Vector2 Stronger(Vector2 a, Vector2 b) => b.LengthSquared() > a.LengthSquared() ? b : a;
}
