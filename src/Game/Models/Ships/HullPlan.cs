using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Shape of a ship's hull in numbers, in metres from the water line amidships.</summary>
/// <param name="Deck">height of the deck</param>
/// <param name="Draught">how deep the keel lies</param>
sealed record HullPlan(float Bow, float Stern, float Beam, float Deck, float Draught)
{
    /// <summary>Metres that the deck rises towards the bow.</summary>
    public float Sheer { get; init; } = 4f;

    /// <summary>Width of the stern, as a share of the beam.</summary>
    public float SternWidth { get; init; } = 0.62f;

    /// <summary>Share of the length at which the sides begin to close towards the bow. <see cref="Rake"/> is how far the bow leans forward.</summary>
    public float Shoulder { get; init; } = 0.56f;

    public float Rake { get; init; } = 9f;

    public Finish Side { get; init; } = Finish.Plain(0.30f, 0.34f, 0.37f);

    public Finish Below { get; init; } = Finish.Plain(0.34f, 0.09f, 0.06f, 0.7f);

    public Finish Planks { get; init; } = Finish.Plain(0.30f, 0.17f, 0.12f, 0.85f);

    /// <summary>Amount of rust, from 0 for a new ship to 1 for an old one.</summary>
    public float Rust { get; init; } = 0.5f;

    const float Stripe = 1.1f;

    static readonly Vector3 rustColour = new(0.30f, 0.13f, 0.06f);

    /// <summary>Position along the hull, from 0 at the stern to 1 at the bow.</summary>
    float Share(float z) => Smooth.Clamp01((z - Stern) / (Bow - Stern));

    /// <summary>Half the width of the deck at a position.</summary>
    public float Half(float z)
    {
        float u = Share(z), end = Smooth.Clamp01((u - Shoulder) / (1f - Shoulder));
        float aft = SternWidth + (1f - SternWidth) * Noise.Step(0f, 0.3f, u);
        return Beam / 2f * aft * MathF.Pow(MathF.Max(1f - MathF.Pow(end, 2.1f), 0f), 0.85f);
    }

    public float Height(float z) => Deck + Sheer * MathF.Pow(Smooth.Clamp01((Share(z) - 0.66f) / 0.34f), 2f);

    public void Build(MeshBuilder m, int along = 44)
    {
        m.OnBothSides(() =>
        {
            Strake(m, Below, along, -Draught, -0.2f, 4);
            Strake(m, Finish.Plain(0.05f, 0.055f, 0.06f, 0.5f), along, -0.2f, Stripe, 1);
            Strake(m, Side, along, Stripe, float.MaxValue, 3);
        });
        m.In(Planks).Patch(along, 4, (u, v) =>
        {
            float z = Stern + (Bow - Stern) * u;
            return new Vector3((v * 2f - 1f) * Half(z), Height(z), z + Rake * Lean(u));
        }, (u, _) => new Vector3(0f, -Draught, Stern + (Bow - Stern) * u), (u, v) => Planks.Colour * (0.86f + 0.24f * Noise.Layers(u * 34f, v * 5f, 3, 12)));
        // flat end of the stern
        float half = Half(Stern), back = Stern + 0.02f;
        m.In(Side).Face(new(-half, Height(Stern), back), new(half, Height(Stern), back), new(half * 0.86f, 0f, back), new(-half * 0.86f, 0f, back),
            Vector3.Zero);
    }

    float Lean(float u) => MathF.Pow(Smooth.Clamp01((u - 0.7f) / 0.3f), 2f);

    /// <summary>One band of the hull with its own colour, between two heights.</summary>
    void Strake(MeshBuilder m, Finish finish, int along, float low, float high, int rows) => m.In(finish).Patch(along, rows, (u, v) =>
    {
        float z = Stern + (Bow - Stern) * u, top = Height(z), y = low + (MathF.Min(high, top) - low) * v;
        float t = Smooth.Clamp01((y + Draught) / (top + Draught));
        // wide amidships, narrow below the water line at both ends
        float slim = 0.10f + 0.62f * MathF.Pow(Smooth.Clamp01((u - 0.5f) / 0.5f), 1.6f) + 0.25f * MathF.Pow(1f - Smooth.Clamp01(u / 0.25f), 2f);
        return new Vector3(Half(z) * MathF.Pow(t, slim), y, z + Rake * Lean(u) * t);
    }, (u, _) => new Vector3(-0.5f, 0f, Stern + (Bow - Stern) * MathF.Min(u, 0.97f)), (u, v) => Weathered(finish.Colour, u, v, low));

    Vector3 Weathered(Vector3 colour, float u, float v, float low)
    {
        float patch = Noise.Layers(u * 46f, v * 2f + low, 3, 7), streak = Noise.Random((int)(u * 60f), 3) > 0.62f ? 1f - v : 0f;
        float rust = Rust * Smooth.Clamp01((patch - 0.55f) * 3f + streak * 0.7f);
        return Vector3.Lerp(colour * (0.9f + 0.2f * patch), rustColour, low > 0f ? rust * 0.6f : rust * 0.3f);
    }
}
