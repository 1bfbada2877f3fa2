using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Light of an explosion on everything near it: planes, smoke, sea and land. It starts whenever its object is switched on.</summary>
public sealed class Flash : Component
{
    float time;
    bool shines;

    /// <summary>Brightness on an object right beside the explosion.</summary>
    public float Strength { get; set; } = 3f;

    /// <summary>Distance at which the light is half as strong.</summary>
    public float Reach { get; set; } = 20f;

    /// <summary>Seconds after which the explosion itself has a third of its light left. <see cref="Burning"/> is the same for the fire after it.</summary>
    public float Blink { get; set; } = 0.07f;

    public float Burning { get; set; } = 0.35f;

    /// <summary>Share of the light that comes from the fire after the explosion.</summary>
    public float Fire { get; set; } = 0.3f;

    public float Now => Strength * ((1f - Fire) * MathF.Exp(-time / Blink) + Fire * MathF.Exp(-time / Burning));

    public Vector3 Place => Object.Position;

    public float ScaledReach => Reach * Object.Scale.X;

    public float At(Vector3 place)
    {
        float reach = ScaledReach;
        return Now / (1f + Vector3.DistanceSquared(place, Object.Position) / (reach * reach));
    }

    /// <summary>Starts the flash again from the beginning.</summary>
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

    void End()
    {
        if (shines)
            World.View.Flashes.Remove(this);
        shines = false;
    }
}
