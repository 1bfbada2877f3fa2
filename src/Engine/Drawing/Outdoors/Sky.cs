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

    /// <summary>Nothing is seen of the sky but the haze before it: veils of dust, and a pale sun.</summary>
    public bool Buried { get; set; }

    /// <summary>Thicker or thinner haze than the mood has.</summary>
    public float HazeScale { get; set; } = 1f;

    /// <summary>Share of that haze which is left just now, in a gap between two gusts.</summary>
    public float HazeLeft { get; set; } = 1f;

    /// <summary>A closed layer of cloud that one can climb through.</summary>
    public Overcast? Overcast { get; set; }

    protected override void OnEnabled() => World.View.Sky = this;

    protected override void OnDisabled()
    {
        if (World.View.Sky == this)
            World.View.Sky = null;
    }

    protected internal override void CopyFrom(Component source)
    {
        var s = (Sky)source;
        (Mood, Tint, SunTint, HazeTint, HazeScale, Overcast) = (s.Mood, s.Tint, s.SunTint, s.HazeTint, s.HazeScale, s.Overcast);
    }
}

/// <summary>Where a closed layer of cloud begins and ends, and the light above it: a pilot who has climbed through sees clouds instead of land
/// and sea.</summary>
public sealed record Overcast(float Low, float High, Mood Above)
{
    /// <summary>Metres in which the white closes in, and opens again.</summary>
    const float Edge = 140f;

    public bool IsBelow(float height) => height > (Low + High) / 2f;

    /// <summary>How much of what is near an eye at this height sees.</summary>
    public float WhiteAt(float height) => Noise.Step(Low, Low + Edge, height) * Noise.Step(High + Edge / 2f, High - Edge / 2f, height);

    /// <summary>The light changes slowly on the way up.</summary>
    public Mood LightAt(float height, Mood below)
    {
        float share = Noise.Step(Low, High, height);
        return share <= 0f ? below : share >= 1f ? Above : Mood.Between(below, Above, share);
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
