using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A line of light through given points of the world. Its width and colour change from the start to the end.</summary>
public sealed class LineStrip : Component, ISpeckSource
{
    public List<Vector3> Points { get; } = [];

    /// <summary>Half the width at the first point. <see cref="EndWidth"/> is the same for the last one.</summary>
    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.1f;

    /// <summary>Greatest width as a share of the distance to the camera. A thin line close to the camera would otherwise look like a wide beam.</summary>
    public float Widest { get; set; } = 1f;

    public Colour StartColour { get; set; } = Colour.White;

    public Colour EndColour { get; set; } = Colour.White;

    public Material Material { get; set; } = new();

    public void Clear() => Points.Clear();

    public void Add(List<Speck> specks, Camera camera)
    {
        if (!camera.SeesLayer(Object.Layer))
            return;
        Vector3 eye = camera.Object.Position;
        for (int i = 0; i + 1 < Points.Count; i++)
        {
            float part = i / (float)(Points.Count - 1);
            Colour colour = Colour.Lerp(StartColour, EndColour, part) * Material.Tint;
            specks.Add(new Speck
            {
                Shape = SpeckShape.Ribbon,
                Position = Points[i],
                Way = Points[i + 1] - Points[i],
                Size = HalfWidth(i, eye),
                EndSize = HalfWidth(i + 1, eye),
                Colour = new Vector3(colour.R, colour.G, colour.B) * colour.A,
            });
        }
    }

    float HalfWidth(int point, Vector3 eye) =>
        MathF.Min(StartWidth + (EndWidth - StartWidth) * point / (Points.Count - 1), Vector3.Distance(Points[point], eye) * Widest);

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
