namespace Saltwing.Game;

/// <summary>Makes a push of the stick out of how a tablet is held: against how it was held when the battle began.</summary>
public sealed class Gyroscope
{
    /// <summary>With the usual sensitivity some 8 degrees are a full push.</summary>
    const float tiltGain = 2f, OfStick = 0.6f;

    Vector3 rollAxis, pitchAxis;

    /// <param name="down">x to the right of the screen, y up, z towards the player</param>
    public void CalibrateTilt(Vector3 down)
    {
        pitchAxis = Space.Normal(Vector3.Cross(down, Vector3.UnitX));
        rollAxis = Space.Normal(Vector3.Cross(pitchAxis, down));
    }

    /// <returns>shares, y down</returns>
    public Vector2 SampleTilt(Vector3 down) => ClampToLimit(ScaledTilt(ReadTiltAngles(down)));

    static Vector2 ScaledTilt(Vector2 angles) => angles * tiltGain * GetGyroscopePro();

    static Vector2 ClampToLimit(Vector2 push)
    {
        Vector2 limit = new(PlayerPlaneFlightCtrl.ControlLimit.X, PlayerPlaneFlightCtrl.ControlLimit.Y);
        return Vector2.Clamp(push / limit, -Vector2.One, Vector2.One);
    }

    /// <summary>How much a tilt is amplified: less than a push.</summary>
    static float GetGyroscopePro() => OfStick * FlyCtrlOutput.GetJoyAccPro();

    /// <summary>To the right and down, from how it was held at first.</summary>
    Vector2 ReadTiltAngles(Vector3 down) =>
        new(MathF.Asin(Math.Clamp(Vector3.Dot(down, rollAxis), -1f, 1f)), MathF.Asin(Math.Clamp(-Vector3.Dot(down, pitchAxis), -1f, 1f)));
}
