namespace Saltwing.Game;

/// <summary>Steering by tilting a tablet: converts its tilt to a push of the stick, relative to how the player held it when the flight
/// began or went on.</summary>
public static class Gyroscope
{
    /// <summary>With the usual sensitivity a tilt of about 8 degrees is a full push.</summary>
    const float tiltGain = 2f, OfStick = 0.6f;

    sealed class Reference
    {
        public Vector3 RollAxis, PitchAxis;
    }

    static Reference Now => Session.Get<Reference>();

    /// <summary>Makes the present tilt the neutral position. Without a sensor nothing changes.</summary>
    public static void CalibrateTilt()
    {
        if (World.Current.Input.Down is { } down)
            BuildReferenceAxes(down);
    }

    /// <summary>Calibrates and saves the neutral position to the settings. Nothing in the game reads the saved value.</summary>
    public static void SaveTiltCalibration()
    {
        CalibrateTilt();
        if (World.Current.Input.Down is { } down)
            Settings.TiltReference.Value = string.Create(CultureInfo.InvariantCulture, $"{down.X} {down.Y} {down.Z}");
    }

    /// <returns>push of the stick: −1 to 1, y down</returns>
    public static Vector2 SampleTilt(Vector3 down) => ClampToLimit(ScaledTilt(ReadTiltAngles(down)));

    /// <param name="down">direction of gravity: x to the right of the screen, y up, z towards the player</param>
    static void BuildReferenceAxes(Vector3 down)
    {
        Reference now = Now;
        now.PitchAxis = Space.Normal(Vector3.Cross(down, Vector3.UnitX));
        now.RollAxis = Space.Normal(Vector3.Cross(now.PitchAxis, down));
    }

    static Vector2 ScaledTilt(Vector2 angles) => angles * tiltGain * GetGyroscopePro();

    static Vector2 ClampToLimit(Vector2 push)
    {
        Vector2 limit = new(PlayerPlaneFlightCtrl.ControlLimit.X, PlayerPlaneFlightCtrl.ControlLimit.Y);
        return Vector2.Clamp(push / limit, -Vector2.One, Vector2.One);
    }

    /// <summary>Amplification of the tilt, which is smaller than that of a push.</summary>
    static float GetGyroscopePro() => OfStick * FlyCtrlOutput.GetJoyAccPro();

    /// <summary>Tilt to the right and down, relative to the neutral position.</summary>
    static Vector2 ReadTiltAngles(Vector3 down) =>
        new(MathF.Asin(Math.Clamp(Vector3.Dot(down, Now.RollAxis), -1f, 1f)), MathF.Asin(Math.Clamp(-Vector3.Dot(down, Now.PitchAxis), -1f, 1f)));
}
