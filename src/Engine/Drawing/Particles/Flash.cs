using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Light of a blast on all that is near: planes, smoke, sea and land. Shines whenever its object appears.</summary>
public sealed class Flash : Component
{
    float time;
    bool shines;

    /// <summary>Light on a thing right beside it.</summary>
    public float Strength { get; set; } = 3f;

    /// <summary>Half as bright so far away.</summary>
    public float Reach { get; set; } = 20f;

    /// <summary>Seconds until a third is left: the blast itself, and the fire after it.</summary>
    public float Blink { get; set; } = 0.07f;

    public float Burning { get; set; } = 0.35f;

    /// <summary>Share of the light that the fire after the blast gives.</summary>
    public float Fire { get; set; } = 0.3f;

    public float Now => Strength * ((1f - Fire) * MathF.Exp(-time / Blink) + Fire * MathF.Exp(-time / Burning));

    public Vector3 Place => Object.Position;

    public float ScaledReach => Reach * Object.Scale.X;

    public float At(Vector3 place)
    {
        float reach = ScaledReach;
        return Now / (1f + Vector3.DistanceSquared(place, Object.Position) / (reach * reach));
    }

    /// <summary>Begins anew.</summary>
    public void Restart()
    {
        time = 0f;
        if (shines || !World.View.Watched)
            return;
        shines = true;
        World.View.Flashes.Add(this);
        Wake();
    }

    protected override void OnEnabled() => Restart();

    protected override void OnDisabled() => End();

    protected internal override void OnUpdate()
    {
        time += Clock.Delta;
        if (shines && time <= Burning * 5f)
            return;
        End();
        Sleep();
    }

    protected internal override void CopyFrom(Component source)
    {
        var f = (Flash)source;
        (Strength, Reach, Blink, Burning, Fire) = (f.Strength, f.Reach, f.Blink, f.Burning, f.Fire);
    }

    void End()
    {
        if (shines)
            World.View.Flashes.Remove(this);
        shines = false;
    }
}
