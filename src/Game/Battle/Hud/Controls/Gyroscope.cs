namespace Saltwing.Game;

/// <summary>Makes a push of the stick out of how a tablet is held: against how it was held when the flight went on.</summary>
public static class Gyroscope
{
    /// <summary>With the usual sensitivity some 8 degrees are a full push.</summary>
    const float tiltGain = 2f, OfStick = 0.6f;

    sealed class Reference
    {
        public Vector3 RollAxis, PitchAxis;
    }

    static Reference Now => Session.Get<Reference>();

    /// <summary>As it is held now is straight on. Without a sensor nothing changes.</summary>
    public static void CalibrateTilt()
    {
        if (World.Current.Input.Down is { } down)
            BuildReferenceAxes(down);
    }

    /// <summary>The same, and writes it down. Nothing in the game reads it.</summary>
    public static void SaveTiltCalibration()
    {
        CalibrateTilt();
        if (World.Current.Input.Down is { } down)
            Settings.TiltReference.Value = string.Create(CultureInfo.InvariantCulture, $"{down.X} {down.Y} {down.Z}");
    }

    /// <returns>shares, y down</returns>
    public static Vector2 SampleTilt(Vector3 down) => ClampToLimit(ScaledTilt(ReadTiltAngles(down)));

    /// <param name="down">x to the right of the screen, y up, z towards the player</param>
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

    /// <summary>How much a tilt is amplified: less than a push.</summary>
    static float GetGyroscopePro() => OfStick * FlyCtrlOutput.GetJoyAccPro();

    /// <summary>To the right and down, from how it was held at first.</summary>
    static Vector2 ReadTiltAngles(Vector3 down) =>
        new(MathF.Asin(Math.Clamp(Vector3.Dot(down, Now.RollAxis), -1f, 1f)), MathF.Asin(Math.Clamp(-Vector3.Dot(down, Now.PitchAxis), -1f, 1f)));
}
