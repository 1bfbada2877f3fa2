using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A flat picture, smoke ball or light that always faces the camera.</summary>
public sealed class Billboard : Component, ISpeckSource
{
    public SpeckShape Shape { get; set; }

    /// <summary>Address of the picture, for the shape <see cref="SpeckShape.Picture"/>.</summary>
    public string? Picture { get; set; }

    public float Size { get; set; } = 1f;

    /// <summary>Colour of the billboard. The alpha is the opacity, or the strength of a light.</summary>
    public Colour Colour { get; set; } = Colour.White;

    public float Heat { get; set; }

    /// <summary>Rotation in the plane of the picture, in degrees.</summary>
    public float Turn { get; set; }

    /// <summary>Index of the smoke ball, 0 to 15.</summary>
    public int Ball { get; set; }

    public void Add(List<Speck> specks, Camera camera)
    {
        if (Colour.A <= 0f || !camera.SeesLayer(Object.Layer))
            return;
        bool light = Shape is SpeckShape.Glow;
        specks.Add(new Speck
        {
            Shape = Shape,
            Picture = Picture,
            Position = Object.Position,
            Size = Size * Object.Scale.X,
            Turn = Turn * Space.ToRadians,
            Colour = new Vector3(Colour.R, Colour.G, Colour.B) * (light ? Colour.A : 1f),
            Cover = light ? 0f : Colour.A,
            Heat = Heat,
            Ball = (byte)(Ball & 15),
        });
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
