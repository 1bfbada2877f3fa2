namespace Saltwing.Game;

/// <summary>Steering with the mouse: the mouse moves a point in the sky, and the plane turns until its nose is there. The point stays where it is while the
/// mouse rests, so the plane then flies straight on.</summary>
public sealed class AimPoint
{
    /// <summary>Degrees for each count of the mouse, whatever the size of the screen.</summary>
    const float Pace = 0.085f;

    /// <summary>Largest distance of the point from the nose in degrees, sideways and up or down, so that it stays on the screen.</summary>
    static readonly Vector2 reach = new(36f, 22f);

    /// <summary>Share of the remaining angle that the nose turns in a second, and seconds that it looks ahead so that it stops at the point instead
    /// of swinging past.</summary>
    const float Follow = 5f, Ahead = 0.13f;

    /// <summary>Share of the mouse's speed that the nose takes over, and seconds over which that speed is averaged. Without it the nose trails behind a
    /// crossing enemy; with all of it the player overcorrects, and the nose circles around the target.</summary>
    const float Along = 0.8f, Felt = 0.06f;

    /// <summary>Metres that a plane without a pilot looks ahead for hills, distance between the places checked, and height that it keeps above them.</summary>
    const float LookAhead = 2400f, LookEvery = 200f, Room = 200f;

    /// <summary>Steepest climb: metres up for each metre ahead.</summary>
    const float Steepest = 1.5f;

    Vector3 direction = Vector3.UnitZ;

    /// <summary>Turn rate that the nose takes over from the mouse, in degrees a second.</summary>
    Vector2 hand;

    /// <summary>Puts the point at the nose. Called while another device steers, so that the mouse starts from there.</summary>
    public void Reset(PlayerPlaneCtrl control) => (direction, hand) = (Space.Rotate(control.Course, Vector3.UnitZ), Vector2.Zero);

    /// <summary>Puts the point on the horizon, or as far above it as the hills ahead require.</summary>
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

    /// <param name="moved">movement in counts of the mouse, y down</param>
    /// <returns>position of the stick that turns the nose to the point: −1 to 1, y down</returns>
    public Vector2 Step(PlayerPlaneCtrl control, Vector2 moved)
    {
        Quaternion course = control.Course;
        Vector3 way = Space.Rotate(Space.Inverse(course), direction);
        Vector2 off = new Vector2(MathF.Atan2(way.X, way.Z), MathF.Atan2(-way.Y, new Vector2(way.X, way.Z).Length())) * Space.ToDegrees;
        off += moved * Pace;
        float dt = MathF.Max(control.Clock.Delta, 0.001f);
        hand = Vector2.Lerp(hand, moved * (Pace * Along / dt), 1f - MathF.Exp(-dt / Felt));
        // an ellipse, so that corners are no farther away than sides
        float length = (off / reach).Length();
        if (length > 1f)
            off /= length;
        direction = Space.Rotate(course * Space.Euler(off.Y, off.X, 0f), Vector3.UnitZ);
        Vector3 turning = control.flyControl.rates * control.Nimbleness;
        Vector2 most = control.speedCtrl.realRotSpeed * control.Nimbleness;
        Vector2 wanted = hand + Follow * (off + (hand - new Vector2(turning.Y, turning.X)) * Ahead);
        return new Vector2(Push(wanted.X, most.X), Push(wanted.Y, most.Y));
    }

    /// <summary>The place at a distance from another one, in the direction of the point.</summary>
    public Vector3 From(Vector3 place, float distance) => place + direction * distance;

    /// <summary>Position of the stick for a turn rate. The plane turns with the square of the stick.</summary>
    static float Push(float rate, float most) => most <= 0f ? 0f : MathF.CopySign(MathF.Sqrt(MathF.Min(MathF.Abs(rate) / most, 1f)), rate);
}
