using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A line of light along the forward axis of its object, such as a tracer or a laser.</summary>
public sealed class Beam : Component, ISpeckSource
{
    /// <summary>Least width of a line as a share of its distance to the camera. A line thinner than a pixel would flicker.</summary>
    const float Thinnest = 0.0017f;

    public float Length { get; set; } = 9f;

    /// <summary>Half the width.</summary>
    public float Width { get; set; } = 0.12f;

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>0 for light that is added to the background, 1 for a line that keeps its colour before a bright sky.</summary>
    public float Cover { get; set; }

    public void Add(List<Speck> specks, Camera camera)
    {
        if (Length == 0f || !camera.SeesLayer(Object.Layer))
            return;
        Vector3 place = Object.Position;
        specks.Add(new Speck
        {
            Shape = SpeckShape.Streak,
            Position = place,
            Way = Object.Forward * Length,
            Size = MathF.Max(Width, Vector3.Distance(place, camera.Object.Position) * Thinnest),
            Colour = new Vector3(Colour.R, Colour.G, Colour.B) * Colour.A,
            Cover = Cover,
        });
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
