using System.Numerics;

namespace Saltwing.Window;

/// <summary>Corrects the raw values of gamepad sticks and triggers.</summary>
static class PadAxes
{
    /// <summary>Dead zone in the centre, because sticks never rest exactly there, and the value that counts as full deflection, because worn sticks
    /// do not reach 1.</summary>
    const float Rest = 0.12f, Rim = 0.95f;

    /// <summary>Applies a round dead zone, so that a nearly straight deflection keeps its small sideways part.</summary>
    /// <param name="y">downwards, as gamepads report it</param>
    /// <returns>the deflection with y upwards</returns>
    public static Vector2 Stick(float x, float y)
    {
        var push = new Vector2(x, -y);
        float length = push.Length();
        return length <= Rest ? Vector2.Zero : push / length * Math.Min(1f, (length - Rest) / (Rim - Rest));
    }

    /// <param name="reported">−1 when released, 1 when fully pressed</param>
    public static float Trigger(float reported) => Math.Clamp(((reported + 1f) / 2f - Rest) / (1f - Rest), 0f, 1f);

    public static Vector2 Stronger(Vector2 a, Vector2 b) => b.LengthSquared() > a.LengthSquared() ? b : a;
}
