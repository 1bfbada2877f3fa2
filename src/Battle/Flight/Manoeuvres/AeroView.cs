namespace Saltwing.Battle;

/// <summary>From where a manoeuvre is best seen. It moves this as it moves the plane, and some manoeuvres end when the view is back;
/// a camera may follow it.</summary>
public sealed class AeroView
{
    /// <summary>Away from the usual place behind the plane, and degrees.</summary>
    public Vector3 Position { get; set; }

    public Vector3 Angles { get; set; }

    /// <summary>Where the view is headed while it does not turn with the plane.</summary>
    public Quaternion? Heading { get; set; }

    public void Reset() => (Position, Angles, Heading) = (Vector3.Zero, Vector3.Zero, null);
}
