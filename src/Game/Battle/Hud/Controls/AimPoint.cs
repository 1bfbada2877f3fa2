namespace Saltwing.Game;

/// <summary>Fly where I point: the mouse moves a point about the sky, and the plane turns until its nose is there. The point stays
/// where it was put, so that a resting hand means straight on.</summary>
public sealed class AimPoint
{
    /// <summary>Degrees for each count of the mouse, on a small screen as on a large one.</summary>
    const float Pace = 0.085f;

    /// <summary>Degrees from the nose that the point can go to each side, and up or down: it stays in the picture.</summary>
    static readonly Vector2 reach = new(36f, 22f);

    /// <summary>The nose covers so many times what is left in a second, and looks ahead by so many seconds: it comes to rest on the
    /// point instead of swinging past.</summary>
    const float Follow = 5f, Ahead = 0.13f;

    /// <summary>The nose takes over this share of the hand's speed, felt over so many seconds, or it would trail behind an enemy who crosses. With
    /// all of it, a hand that answers to what it saw a moment ago drives the nose in circles about the target.</summary>
    const float Along = 0.8f, Felt = 0.06f;

    /// <summary>Without a hand the plane looks so many metres ahead for hills, every so many, and passes so far above them.</summary>
    const float LookAhead = 2400f, LookEvery = 200f, Room = 200f;

    /// <summary>Metres up for each one ahead.</summary>
    const float Steepest = 1.5f;

    Vector3 direction = Vector3.UnitZ;

    /// <summary>Degrees a second that the nose turns along with the hand.</summary>
    Vector2 hand;

    /// <summary>Puts the point where the nose is, for a hand that takes the mouse now.</summary>
    public void Reset(SceneObject plane) => (direction, hand) = (plane.Forward, Vector2.Zero);

    /// <summary>Puts the point on the horizon, or as far above it as the land ahead asks for.</summary>
    public void Level(SceneObject plane)
    {
        Vector3 ahead = Space.Normal(plane.Forward with { Y = 0f });
        float climb = 0f;
        for (float way = LookEvery; way <= LookAhead; way += LookEvery)
        {
            Vector3 there = plane.Position + ahead * way;
            climb = MathF.Max(climb, (Ground.HeightAt(there.X, there.Z) + Room - there.Y) / way);
        }
        (direction, hand) = (Space.Normal(ahead + Vector3.UnitY * MathF.Min(climb, Steepest)), Vector2.Zero);
    }

    /// <param name="moved">in counts of the mouse, y down</param>
    /// <returns>the stick that brings the nose there: shares, y down</returns>
    public Vector2 Step(PlayerPlaneCtrl control, Vector2 moved)
    {
        SceneObject plane = control.Object;
        Vector3 way = Space.Rotate(Space.Inverse(plane.Rotation), direction);
        Vector2 off = new Vector2(MathF.Atan2(way.X, way.Z), MathF.Atan2(-way.Y, new Vector2(way.X, way.Z).Length())) * Space.ToDegrees;
        off += moved * Pace;
        float dt = MathF.Max(control.Clock.Delta, 0.001f);
        hand = Vector2.Lerp(hand, moved * (Pace * Along / dt), 1f - MathF.Exp(-dt / Felt));
        // an ellipse, so that corners are no farther away than sides
        float length = (off / reach).Length();
        if (length > 1f)
            off /= length;
        direction = Space.Rotate(plane.Rotation * Space.Euler(off.Y, off.X, 0f), Vector3.UnitZ);
        Vector3 turning = control.flyControl.rates;
        Vector2 wanted = hand + Follow * (off + (hand - new Vector2(turning.Y, turning.X)) * Ahead), most = control.speedCtrl.realRotSpeed;
        return new Vector2(Push(wanted.X, most.X), Push(wanted.Y, most.Y));
    }

    /// <summary>A point far ahead.</summary>
    public Vector3 From(Vector3 place, float distance) => place + direction * distance;

    /// <summary>The plane answers to the square of the stick.</summary>
    static float Push(float rate, float most) => most <= 0f ? 0f : MathF.CopySign(MathF.Sqrt(MathF.Min(MathF.Abs(rate) / most, 1f)), rate);
}
