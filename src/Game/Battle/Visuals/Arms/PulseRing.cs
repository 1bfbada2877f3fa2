namespace Saltwing.Game;

/// <summary>Thin ring of light that spreads horizontally from its sender. It is thin so that the sender stays visible, because overlapping lights would add up
/// to a white ball.</summary>
public sealed class PulseRing : Component, ISpeckSource
{
    const int Pieces = 90;
    const float Seconds = 0.9f;

    /// <summary>Half the width and the brightness of the line and of the glow around it, relative to the ring.</summary>
    static readonly (float Width, float Light)[] bands = [(0.006f, 1f), (0.022f, 0.25f)];

    static readonly Vector3 light = new(0.35f, 0.75f, 1.5f);

    double began = double.NegativeInfinity;

    public void Send(Vector3 from) => (Object.Position, began) = (from, Clock.Time);

    /// <summary>Final radius of the ring.</summary>
    public required float Radius { get; init; }

    public void Add(List<Speck> specks, Camera camera)
    {
        float age = (float)(Clock.Time - began) / Seconds;
        if (age >= 1f || !camera.SeesLayer(Object.Layer))
            return;
        float radius = Radius * age, strength = 1f - age * age;
        for (int i = 0; i < Pieces; i++)
        {
            Vector3 from = At(i), way = At(i + 1) - from;
            foreach (var (width, share) in bands)
            {
                specks.Add(new Speck
                {
                    Shape = SpeckShape.Ribbon, Position = Object.Position + from, Way = way, Size = radius * width, EndSize = radius * width,
                    Colour = light * (strength * share), Cover = 0.5f * strength * share,
                });
            }
        }

        Vector3 At(int piece)
        {
            var (sin, cos) = MathF.SinCos(piece * MathF.Tau / Pieces);
            return new Vector3(sin, 0f, cos) * radius;
        }
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
