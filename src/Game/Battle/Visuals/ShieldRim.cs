namespace Saltwing.Game;

/// <summary>A thin rim of light about a plane: it flares up where a shield is given or holds, and is gone within a second. One must be
/// able to aim through it.</summary>
public sealed class ShieldRim : Component, ISpeckSource
{
    const int Pieces = 40;
    const float Seconds = 0.9f, Thick = 0.09f;

    /// <summary>Half its width and height: a plane is wider than high, and the aim stands above it.</summary>
    const float Across = 11f, High = 5f;

    /// <summary>The rim runs out by this share, and shimmers in so many waves.</summary>
    const float Growth = 0.15f;
    const int Waves = 3;

    static readonly Vector3 light = new(0.25f, 0.95f, 1.2f);

    double began;

    public void Flare() => began = Clock.Time;

    public void Add(List<Speck> specks, Camera camera)
    {
        float age = (float)(Clock.Time - began) / Seconds;
        if (age >= 1f || !camera.SeesLayer(Object.Layer))
            return;
        float size = Object.Scale.X * (1f + Growth * EaseTween.EaseOutCubic(0f, 1f, age)), strength = (1f - age) * (1f - age);
        Vector3 right = camera.Object.Right * (Across * size), up = camera.Object.Up * (High * size);
        for (int i = 0; i < Pieces; i++)
        {
            float shimmer = 0.6f + 0.4f * MathF.Sin((i * Waves / (float)Pieces + age) * MathF.Tau);
            Vector3 from = At(i), way = At(i + 1) - from;
            specks.Add(new Speck
            {
                Shape = SpeckShape.Ribbon, Position = Object.Position + from, Way = way, Size = Thick, EndSize = Thick,
                Colour = light * (strength * shimmer), Cover = 0.5f * strength,
            });
        }

        Vector3 At(int piece)
        {
            var (sin, cos) = MathF.SinCos(piece * MathF.Tau / Pieces);
            return right * sin + up * cos;
        }
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
