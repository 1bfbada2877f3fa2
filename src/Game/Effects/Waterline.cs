using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Foam along a ship's hull and behind it. Without it a ship would look cut out. The foam is computed from the time, so it costs nothing while it
/// is out of sight.</summary>
public sealed class Waterline : Component, ISpeckSource
{
    /// <summary>Places for foam along each side, and clouds that alternate at each place.</summary>
    const int Places = 22, Turns = 2;

    const float Seconds = 4f, Farthest = 2500f;

    /// <summary>Width of the hull at the water line, as a share of its full width.</summary>
    const float Beam = 0.8f;

    static readonly Vector3 foam = new(0.93f, 0.96f, 1f);

    Vector3 half, before, speed;

    public void Add(List<Speck> specks, Camera camera)
    {
        Vector3 here = Object.Position;
        float scale = Object.Scale.X, afloat = Smooth.Clamp01(1f + here.Y / (half.X * scale)), far = Vector3.Distance(here, camera.Object.Position);
        if (afloat <= 0f || far > Farthest || !camera.SeesLayer(Object.Layer) || !camera.Sees(here, half.Z * scale))
            return;
        float size = half.X * scale * 0.55f, cover = 0.62f * afloat * Smooth.Clamp01(2f - 2f * far / Farthest);
        for (int i = 0; i < Places * Turns * 2; i++)
        {
            double turn = Clock.Time / Seconds + Noise.Random(i, Object.Id);
            int number = (int)turn;
            float part = (float)(turn - number), side = i % 2 == 0 ? 1f : -1f, wide = 0.6f + 0.4f * Noise.Random(i, number, 1);
            float along = (i / 2 % Places + Noise.Random(i, number, 2)) / Places * 1.9f - 0.93f;
            // the hull is narrower at the bow
            float beam = half.X * Beam * (1f - MathF.Pow(MathF.Max(along, 0f), 3f));
            specks.Add(new Speck
            {
                Shape = SpeckShape.Flat,
                Position = Object.ToWorld(new Vector3(side * beam, 0f, along * half.Z)) + Object.Right * (side * size * 0.4f * part) - speed * (part * Seconds),
                Size = size * wide * (1f + 0.5f * part),
                Turn = Noise.Random(i, number, 3) * MathF.Tau,
                Colour = foam,
                Cover = cover * MathF.Min(1f, part * 4f) * (1f - part),
                Ball = (byte)(i + number),
                Age = 2.1f + 0.9f * part,
            });
        }
    }

    protected override void OnStarted()
    {
        Mesh hull = Object.GetBelow<MeshRenderer>()!.Mesh!;
        half = (hull.High - hull.Low) / 2f;
        before = Object.Position;
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);

    protected override void OnLateUpdate()
    {
        if (Clock.Delta > 0f)
            speed = (Object.Position - before) with { Y = 0f } / Clock.Delta;
        before = Object.Position;
    }
}
