using System.Globalization;

namespace Saltwing.Game;

/// <summary>Steering by tilt: how far the device leans away from where it was held when the battle began. Desktops
/// have no such sensor; there the mouse leans an imagined device.</summary>
public static class Gyroscope
{
    public static readonly Vector3 FullDeflection = new(0.28f, 0.28f, 0f);

    const float TiltGain = 2f;

    /// <summary>How far the imagined device leans with the pointer at the edge of the screen.</summary>
    const float PointerLean = 0.2f;

    sealed class Sense
    {
        public Vector3 Limit = FullDeflection, Tilt, Reference, Roll, Pitch;
    }

    static Sense Now => GameSession.Get<Sense>();

    public static Vector3 TiltControl => Now.Tilt;

    static Vector3 DeviceAcceleration
    {
        get
        {
            World world = World.Current;
            Vector2 off = world.Input.Pointer / world.View.ScreenSize * 2f - Vector2.One;
            return world.Input.Acceleration + new Vector3(off.X, off.Y * 0.8f, off.Y * -0.6f) * PointerLean;
        }
    }

    public static Vector3 ControlLimit { get => Now.Limit; set => Now.Limit = value; }

    /// <summary>Takes how the device is held now as straight ahead. For the mouse that is always the middle of the
    /// screen, wherever the pointer was left.</summary>
    public static void CalibrateTilt()
    {
        Now.Reference = World.Current.Input.Acceleration;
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
        Vector3 a = Space.Normal(DeviceAcceleration);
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
