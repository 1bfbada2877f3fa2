namespace Saltwing.Engine;

/// <summary>Sky, sun and haze of the scene. The one that was switched on last holds.</summary>
public sealed class Sky : Component
{
    /// <summary>A new mood is painted in the background; the old sky stays until it is ready.</summary>
    public Mood Mood { get; set; } = new("plain");

    /// <summary>Multiplies sun, sky and haze at once, without new painting: lightning, a storm that draws near.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Multiplies the sun alone.</summary>
    public Colour SunTint { get; set; } = Colour.White;

    /// <summary>Multiplies the haze alone: dust, smoke.</summary>
    public Colour HazeTint { get; set; } = Colour.White;

    /// <summary>Nothing is seen of the sky but the haze before it.</summary>
    public bool Buried { get; set; }

    /// <summary>Thicker or thinner haze than the mood has.</summary>
    public float HazeScale { get; set; } = 1f;

    protected override void OnEnabled() => World.View.Sky = this;

    protected override void OnDisabled()
    {
        if (World.View.Sky == this)
            World.View.Sky = null;
    }

    protected internal override void CopyFrom(Component source)
    {
        var s = (Sky)source;
        (Mood, Tint, SunTint, HazeTint, HazeScale) = (s.Mood, s.Tint, s.SunTint, s.HazeTint, s.HazeScale);
    }
}

/// <summary>Open sea at the height of its object, as far as the eye reaches.</summary>
public sealed class Sea : Component
{
    protected override void OnEnabled() => World.View.Sea = this;

    protected override void OnDisabled()
    {
        if (World.View.Sea == this)
            World.View.Sea = null;
    }
}
