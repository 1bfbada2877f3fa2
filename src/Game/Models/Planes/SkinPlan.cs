using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Layout of a plane's texture, in metres. The left half has the wings from above. The right half has a fin from its side, then body and housings
/// unrolled with their backs in the middle, so that no paint is stretched on their sides.</summary>
readonly record struct SkinPlan(PlanePlan Plan)
{
    /// <summary>Positions on the texture, for a plane whose texture covers 7 metres to each side. Those of other planes are scaled.</summary>
    public const float FinFoot = 0.3f, FinEnd = 3.6f, BodyBack = 6.3f, BodyEnd = 9f, PodBack = 11.45f;

    const float BodyReach = 2.65f, PodReach = 2.4f;

    float Size => Plan.Extent.X / 7f;

    public Vector2 Above(Vector3 p) => new((p.X + Plan.Extent.X) / (4f * Plan.Extent.X), Along(p));

    public Vector2 Fin(Vector3 p)
    {
        FinPlan fin = Plan.Fin!;
        float height = Vector3.Dot(p with { X = MathF.Abs(p.X) } - fin.Foot, fin.Up);
        return new(Across(height + FinFoot), Along(p));
    }

    public Vector2 Body(Vector3 p) => new(Across(BodyBack * Size + Round(Plan.Body, p, BodyReach)), Along(p));

    public Vector2 Housing(Pod pod, Vector3 p) => new(Across(PodBack * Size + Round(pod.Rings, p, PodReach)), Along(p));

    /// <summary>Converts a position on the right half to metres within the part that lies there.</summary>
    public (float Place, int Part) Read(float across)
    {
        float place = across / Size;
        return place < FinEnd ? (across - FinFoot, 0) : place < BodyEnd ? (across - BodyBack * Size, 1) : (across - PodBack * Size, 2);
    }

    float Along(Vector3 p) => (p.Z + Plan.Extent.Y) / (2f * Plan.Extent.Y);

    float Across(float metres) => 0.5f + metres / (4f * Plan.Extent.X);

    /// <summary>Distance around a body in metres, measured from the middle of its back and positive to the right.</summary>
    float Round(Ring[] rings, Vector3 p, float reach)
    {
        const float Least = 0.02f;
        Ring ring = Ring.At(rings, p.Z);
        float width = MathF.Max(Least, ring.Width), top = MathF.Max(Least, ring.Top), bottom = MathF.Max(Least, ring.Bottom);
        float x = (p.X - ring.X) / width, y = p.Y - ring.Y;
        float girth = MathF.PI * (width + (top + bottom) / 2f) / 2f;
        return Math.Clamp(MathF.Atan2(x, y / (y > 0f ? top : bottom)) / MathF.PI * girth, -reach * Size, reach * Size);
    }
}
