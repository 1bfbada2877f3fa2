using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Light of a strong flame. It consists of two flames with random positions, and every fortieth of a second one of them is replaced.</summary>
public sealed class Flicker(float size, Vector3 light) : Component, ISpeckSource
{
    const double Rate = 40.0;
    const int Flames = 2;

    /// <summary>Opacity of a long flame, so that it can be seen against a bright sky.</summary>
    const float TongueCover = 0.6f;

    /// <summary>Length of a flame that points backwards; 0 for a round glow.</summary>
    public float Tongue { get; init; }

    /// <summary>Distance below which the flame does not look larger any more, so that a passing missile does not hide what the pilot aims at.</summary>
    public float Nearest { get; init; }

    public void Add(List<Speck> specks, Camera camera)
    {
        if (!camera.SeesLayer(Object.Layer))
            return;
        int newest = (int)(Clock.Time * Rate);
        float distance = Vector3.Distance(camera.Object.Position, Object.Position), seen = distance < Nearest ? size * distance / Nearest : size;
        for (int flame = newest; flame > newest - Flames; flame--)
        {
            Vector3 back = Object.Forward * -Tongue;
            specks.Add(new Speck
            {
                Shape = Tongue > 0f ? SpeckShape.Streak : SpeckShape.Glow,
                Position = Object.Position + back * (0.4f * Noise.Random(flame, 1, Object.Id)),
                Way = back,
                Size = seen * (0.8f + 0.4f * Noise.Random(flame, 2, Object.Id)),
                Colour = light,
                Cover = Tongue > 0f ? TongueCover : 0f,
            });
        }
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
