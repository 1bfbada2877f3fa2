using System.Numerics;

namespace Saltwing.Engine;

/// <summary>The exhaust flame of a jet nozzle, along the −z axis of its object.</summary>
public sealed class Flame : Component, ISpeckSource
{
    const int Pieces = 13, Diamonds = 5;
    const float EndOn = 0.7f;

    /// <summary>Factor by which the pieces are stretched towards the tip. They get thinner there, and would look like separate beads from the side.</summary>
    const float Joined = 4f;

    /// <summary>Orange at the nozzle, violet at the tip.</summary>
    static readonly Vector3 Root = new(0.40f, 0.115f, 0.022f), Tail = new(0.24f, 0.175f, 0.382f);

    /// <summary>Distance from the nozzle to the tip.</summary>
    public float Length { get; set; } = 5f;

    public float Radius { get; set; } = 0.66f;

    /// <summary>Colour of the flame; the alpha is its strength.</summary>
    public Colour Colour { get; set; } = Colour.White;

    public void Add(List<Speck> specks, Camera camera)
    {
        if (Length <= 0f || Colour.A <= 0f || !camera.SeesLayer(Object.Layer))
            return;
        float flicker = 0.92f + 0.08f * MathF.Sin((float)(Clock.Time * 61.0 % Math.Tau) + Object.Id);
        Vector3 tint = new Vector3(Colour.R, Colour.G, Colour.B) * Colour.A;
        Vector3 nozzle = Object.Position, back = -Object.Forward;
        // from behind, all pieces lie on top of each other and would be too bright
        float along = MathF.Abs(Vector3.Dot(Space.Normal(nozzle - camera.Object.Position), back));
        tint *= 1f - EndOn * along * along * along * along;
        float size = Object.Scale.X;
        void Glow(float way, float radius, Vector3 light, float slender = 1f) => specks.Add(new Speck
        {
            Shape = SpeckShape.Glow,
            Position = nozzle + back * (way * size),
            Way = back,
            Size = radius * size,
            Long = slender,
            Colour = light * tint / MathF.Sqrt(slender),
        });

        Glow(-0.4f, Radius * 1.9f * flicker, new Vector3(1.1f, 0.42f, 0.13f));
        for (int i = 0; i < Pieces; i++)
        {
            float t = i / (Pieces - 1f);
            Glow(t * Length, Radius * (1f - 0.7f * t) * flicker, Vector3.Lerp(Root, Tail, t) * (1f - 0.9f * t), 1f + Joined * t);
        }
        for (int i = 0; i < Diamonds; i++)
            Glow((0.11f + 0.16f * i) * Length, Radius * (0.55f - 0.07f * i), new Vector3(0.55f, 0.33f, 0.26f) * (1f - 0.14f * i));
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
