namespace Saltwing.Game;

/// <summary>Thin ring of light around a plane, which flares up for a second when the plane gets a shield or the shield is hit. The player can
/// aim through it.</summary>
public sealed class ShieldRim : Component, ISpeckSource
{
    const int Pieces = 40;
    const float Seconds = 0.9f, Thick = 0.09f;

    /// <summary>Half the width and height of the ring. It is flat, because planes are, and because the crosshair is above it.</summary>
    const float Across = 11f, High = 5f;

    /// <summary>Share by which the ring grows, and number of bright waves along it.</summary>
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
