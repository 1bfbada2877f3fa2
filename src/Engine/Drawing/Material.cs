namespace Saltwing.Engine;

/// <summary>Look of a surface: its skin, and the changes that effects make to it.</summary>
public sealed class Material(string name = "")
{
    public string Name { get; set; } = name;

    /// <summary>Skin on the painted parts of a mesh.</summary>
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

    /// <summary>The previous skin, shown until the new one is painted.</summary>
    public Skin? LastSkin { get; private set; }

    /// <summary>Multiplies the colour; channels may exceed 1.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Brightness of the glowing parts.</summary>
    public float Glow { get; set; } = 1f;

    /// <summary>Light added to the whole surface, such as a flash when hit or the glow of a fire near by.</summary>
    public Colour Light { get; set; } = Colour.Black;

    /// <summary>Change of the painted gloss, −1 to 1.</summary>
    public float Polish { get; set; }

    /// <summary>True for glass that shows the objects behind it. Only used in halls.</summary>
    public bool SeeThrough { get; init; }

    /// <summary>Picture that the polished surface reflects instead of the sky.</summary>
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
