namespace Saltwing.Engine;

/// <summary>What a surface looks like: its skin, and what effects do to it.</summary>
public sealed class Material(string name = "")
{
    public string Name { get; set; } = name;

    /// <summary>Painted on the parts of a mesh that ask for it.</summary>
    public Skin? Skin
    {
        get;
        set
        {
            if (value != field)
                LastSkin = field;
            field = value;
        }
    }

    /// <summary>What can still be seen while the new skin is being painted.</summary>
    public Skin? LastSkin { get; private set; }

    /// <summary>Multiplied into the colour; channels may go beyond 1.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Strength of the parts that glow by themselves.</summary>
    public float Glow { get; set; } = 1f;

    /// <summary>Light that the whole surface sends out: a fire near by, a flash when hit.</summary>
    public Colour Light { get; set; } = Colour.Black;

    /// <summary>How much more the surface shines than painted, −1 to 1.</summary>
    public float Polish { get; set; }

    /// <summary>Glass: in a hall one looks through it at what is behind.</summary>
    public bool SeeThrough { get; init; }

    /// <summary>What a polished surface shows instead of the sky, as if one looked through it.</summary>
    public RenderTarget? Mirrored { get; set; }

    public Material Copy() => new(Name)
    {
        Skin = Skin,
        Tint = Tint,
        Glow = Glow,
        Light = Light,
        Polish = Polish,
        SeeThrough = SeeThrough,
        Mirrored = Mirrored,
    };
}
