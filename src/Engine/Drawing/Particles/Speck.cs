using System.Numerics;

namespace Saltwing.Engine;

public enum SpeckShape : byte
{
    /// <summary>A ball of smoke, lit by the sun. Hot ones glow like fire.</summary>
    Smoke,

    /// <summary>Smoke without an edge; many together make a cloud.</summary>
    Mist,

    /// <summary>A part of a cloud, lit by the sun. Its heat is the share of sunlight that the other parts let through.</summary>
    Cloud,

    /// <summary>A round light with a soft edge.</summary>
    Glow,

    /// <summary>A line of light from the position along <see cref="Speck.Way"/>.</summary>
    Streak,

    /// <summary>A piece of a longer line. Unlike a streak, it does not fade out at its ends.</summary>
    Ribbon,

    /// <summary>A picture that faces the camera.</summary>
    Picture,

    /// <summary>Smoke that lies flat on sea or land, such as foam or a ring of dust.</summary>
    Flat,
}

/// <summary>A particle, light or line as drawn in this frame. All of them are sorted together and drawn back to front.</summary>
public struct Speck
{
    public Vector3 Position;

    /// <summary>Vector from the start to the end of a streak or ribbon.</summary>
    public Vector3 Way;

    /// <summary>Half the width.</summary>
    public float Size;

    /// <summary>Length of smoke along its way, in multiples of its width; 0 and 1 are round.</summary>
    public float Long;

    /// <summary>Half the width at the end of a ribbon.</summary>
    public float EndSize;

    /// <summary>Whether a ribbon lies level. All others face the camera.</summary>
    public bool Level;

    /// <summary>Rotation in the plane of the picture, in radians.</summary>
    public float Turn;

    /// <summary>Surface colour of smoke. For all other shapes the colour of their light, which may be far above 1.</summary>
    public Vector3 Colour;

    /// <summary>Opacity. Lights and lines with an opacity keep their colour before a white cloud.</summary>
    public float Cover;

    /// <summary>Share of fire in the smoke, 0 to 1.</summary>
    public float Heat;

    /// <summary>Light that the smoke receives from a fire beside it.</summary>
    public float Glow;

    /// <summary>Index of the smoke ball.</summary>
    public byte Ball;

    /// <summary>Stage of the smoke: 0 is round and boiling, 1 open, 2 torn, 3 shreds.</summary>
    public float Age;

    public SpeckShape Shape;

    public string? Picture;
}

/// <summary>A component that draws specks.</summary>
public interface ISpeckSource
{
    void Add(List<Speck> specks, Camera camera);
}
