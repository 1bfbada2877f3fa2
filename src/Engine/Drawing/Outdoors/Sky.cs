namespace Saltwing.Engine;

/// <summary>Sky, sun and haze of the scene. If there are several, the one switched on last is used.</summary>
public sealed class Sky : Component
{
    /// <summary>Light and weather. A new mood is painted in the background; the old sky stays until it is ready.</summary>
    public Mood Mood { get; set; } = new("plain");

    /// <summary>Multiplies sun, sky and haze at once, without repainting, as for lightning or an approaching storm.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Multiplies the sun alone.</summary>
    public Colour SunTint { get; set; } = Colour.White;

    /// <summary>Multiplies the haze alone, as for dust and smoke.</summary>
    public Colour HazeTint { get; set; } = Colour.White;

    /// <summary>True when the haze hides the whole sky, as in a dust storm; only a pale sun shows.</summary>
    public bool Buried { get; set; }

    /// <summary>Multiplies the haze density of the mood.</summary>
    public float HazeScale { get; set; } = 1f;

    /// <summary>Share of the haze that is left at the moment, such as in a gap between two gusts of dust.</summary>
    public float HazeLeft { get; set; } = 1f;

    /// <summary>Closed layer of cloud that planes can climb through, if there is one.</summary>
    public Overcast? Overcast { get; set; }

    protected override void OnEnabled() => World.View.Sky = this;

    protected override void OnDisabled()
    {
        if (World.View.Sky == this)
            World.View.Sky = null;
    }
}

/// <summary>A closed layer of cloud: its lower and upper edge, and the mood above it. A pilot above the layer sees clouds instead of land and sea.</summary>
public sealed record Overcast(float Low, float High, Mood Above)
{
    /// <summary>Depth in metres over which the view turns white at the lower edge, and clears again at the upper one.</summary>
    const float Edge = 140f;

    public bool IsBelow(float height) => height > (Low + High) / 2f;

    /// <summary>Share of white in the view of a camera at this height.</summary>
    public float WhiteAt(float height) => Noise.Step(Low, Low + Edge, height) * Noise.Step(High + Edge / 2f, High - Edge / 2f, height);

    /// <summary>Mood at a height; it changes gradually on the way up through the cloud.</summary>
    public Mood LightAt(float height, Mood below)
    {
        float share = Noise.Step(Low, High, height);
        return share <= 0f ? below : share >= 1f ? Above : Mood.Between(below, Above, share);
    }
}

/// <summary>Open sea at the height of its object, up to the horizon.</summary>
public sealed class Sea : Component
{
    protected override void OnEnabled() => World.View.Sea = this;

    protected override void OnDisabled()
    {
        if (World.View.Sea == this)
            World.View.Sea = null;
    }
}
