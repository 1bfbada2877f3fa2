using System.Numerics;

namespace Saltwing.Engine;

public enum SpeckShape : byte
{
    /// <summary>A ball of smoke that the sun lights; hot ones burn.</summary>
    Smoke,

    /// <summary>Smoke without any edge: many together make a cloud.</summary>
    Mist,

    /// <summary>A heap of cloud, lit by the sun; heat tells how much of the sun the others leave it.</summary>
    Cloud,

    /// <summary>A round light without an edge.</summary>
    Glow,

    /// <summary>A line of light from the position along <see cref="Speck.Way"/>.</summary>
    Streak,

    /// <summary>Like a streak, but a piece of a longer line: it does not fade out at its ends.</summary>
    Ribbon,

    /// <summary>A picture by its address, facing the camera.</summary>
    Picture,

    /// <summary>Smoke that lies flat on sea or land: foam, a ring of dust.</summary>
    Flat,
}

/// <summary>One soft thing in the air, as it looks in this frame. All are sorted together and drawn back to front.</summary>
public struct Speck
{
    public Vector3 Position;

    /// <summary>For streaks and ribbons: from the start to the end.</summary>
    public Vector3 Way;

    /// <summary>Half the width.</summary>
    public float Size;

    /// <summary>Smoke longer than wide lies along its way; 0 and 1: round.</summary>
    public float Long;

    /// <summary>For ribbons: half the width at their end.</summary>
    public float EndSize;

    /// <summary>Radians in the picture's plane.</summary>
    public float Turn;

    /// <summary>Smoke: paint. All others: light, which may go far beyond 1.</summary>
    public Vector3 Colour;

    /// <summary>Lights and lines that have one keep their colour before a white cloud.</summary>
    public float Cover;

    /// <summary>0: cold smoke, 1: all fire.</summary>
    public float Heat;

    /// <summary>Light from a fire beside it.</summary>
    public float Glow;

    /// <summary>Which of the four clouds of smoke.</summary>
    public byte Ball;

    /// <summary>0: round and boiling, 1: open, 2: torn, 3: shreds.</summary>
    public float Age;

    public SpeckShape Shape;

    public string? Picture;
}

/// <summary>Adds specks to the picture of a camera.</summary>
public interface ISpeckSource
{
    void Add(List<Speck> specks, Camera camera);
}
