using System.Globalization;

namespace Saltwing.Game;

/// <summary>Steering by tilt: how far the device leans away from where it rests. Desktops have no such sensor; there the
/// pointer leans an imagined device.</summary>
public static class Gyroscope
{
    const float TiltGain = 2f;

    /// <summary>An imagined device rests like this while the pointer is in the middle.</summary>
    static readonly Vector3 restingDevice = new(0f, -0.6f, -0.8f);

    sealed class Sense
    {
        public Vector3 Tilt, Reference, Roll, Pitch;
    }

    static Sense Now => GameSession.Get<Sense>();

    public static Vector3 TiltControl => Now.Tilt;

    public static Vector3 ControlLimit => PlayerPlaneFlightCtrl.ControlLimit;

    /// <summary>Straight ahead is always the middle of the screen, wherever the pointer is when the battle begins.</summary>
    public static void CalibrateTilt()
    {
        Now.Reference = restingDevice;
        BuildReferenceAxes();
    }

    public static void SaveTiltCalibration()
    {
        CalibrateTilt();
        Vector3 r = Now.Reference;
        World.Current.Settings.Set(SettingsKeys.TiltReference, string.Create(CultureInfo.InvariantCulture, $"{r.X},{r.Y},{r.Z}"));
    }

    public static void SampleTilt() => Now.Tilt = FightMgr.Inst is { isInMovie: true } ? Vector3.Zero : ScaledTilt();

    /// <summary>Whatever was held while nobody flew must not steer now.</summary>
    public static void ClearInputState() => World.Current.Input.Reset();

    static Vector3 ScaledTilt()
    {
        Vector3 tilt = ReadTiltAngles() * TiltGain * FlyCtrlOutput.GetGyroscopePro();
        Vector3 limit = ControlLimit;
        return new Vector3(Math.Clamp(tilt.X, -limit.X, limit.X), Math.Clamp(tilt.Y, -limit.Y, limit.Y), 0f);
    }

    static Vector3 ReadTiltAngles()
    {
        Vector3 a = Space.Normal(World.Current.Input.Acceleration);
        return new Vector3(Lean(Vector3.Dot(a, Now.Roll)), Lean(-Vector3.Dot(a, Now.Pitch)), 0f);
    }

    static float Lean(float cosine) => MathF.PI / 2f - MathF.Acos(Math.Clamp(cosine, -1f, 1f));

    static void BuildReferenceAxes()
    {
        Vector3 down = Now.Reference;
        Now.Pitch = Space.Normal(Vector3.Cross(down, Vector3.UnitX));
        Now.Roll = Space.Normal(Vector3.Cross(Now.Pitch, down));
    }
}
