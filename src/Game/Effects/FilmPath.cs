namespace Saltwing.Game;

/// <summary>Moves its object along a smooth path during a film. The object looks at a point, at another object, or straight ahead.</summary>
public sealed class FilmPath(Vector3[] places, float seconds) : Component
{
    readonly SmoothPath path = new(places);
    float time;

    /// <summary>Point that the object looks at in the beginning; <see cref="LookTo"/> is that at the end. Null to look ahead.</summary>
    public Vector3? LookFrom { get; init; }

    public Vector3? LookTo { get; init; }

    /// <summary>Object to look at instead.</summary>
    public SceneObject? LookAt { get; init; }

    /// <summary>Bank angle of a plane in degrees.</summary>
    public float Bank { get; init; }

    public void Restart()
    {
        time = 0f;
        Place();
    }

    protected override void OnUpdate()
    {
        time += Clock.Delta;
        Place();
    }

    void Place()
    {
        float share = Smooth.Clamp01(time / seconds);
        Vector3 here = path.At(share, out Vector3 ahead);
        if (LookAt is not null)
            ahead = LookAt.LocalPosition - here;
        else if (LookFrom is { } from)
            ahead = Vector3.Lerp(from, LookTo ?? from, share) - here;
        Object.SetLocalPose(here, Quaternion.Normalize(Space.Look(ahead) * Space.Euler(0f, 0f, Bank)));
    }
}
