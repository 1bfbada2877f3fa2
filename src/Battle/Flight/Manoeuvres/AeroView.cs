namespace Saltwing.Battle;

/// <summary>Suggested camera pose during a manoeuvre. The manoeuvre moves it together with the plane, and some manoeuvres end when it is back at its
/// usual place.</summary>
public sealed class AeroView
{
    /// <summary>Offset from the usual place behind the plane, and rotation in degrees.</summary>
    public Vector3 Position { get; set; }

    public Vector3 Angles { get; set; }

    /// <summary>Direction of the view while it does not turn with the plane, otherwise null.</summary>
    public Quaternion? Heading { get; set; }

    public void Reset() => (Position, Angles, Heading) = (Vector3.Zero, Vector3.Zero, null);
}
