using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Material of a part: its colour, and how it reflects light.</summary>
/// <param name="Strip">texture of walls in this material, see <see cref="Masonry"/></param>
public readonly record struct Finish(Vector3 Colour, Surface Surface, Strip Strip = default)
{
    /// <summary>Material of painted parts of planes, whose colour comes from the skin.</summary>
    public static readonly Finish Painted = new(Vector3.One, new Surface(0f, 0.58f, 0f, 1f));

    public static readonly Finish
        Glass = new(new(0.42f, 0.33f, 0.17f), new Surface(1f, 0.06f)),
        Frame = new(new(0.17f, 0.20f, 0.23f), new Surface(0f, 0.5f)),
        Throat = new(new(0.03f, 0.035f, 0.04f), new Surface(0f, 0.8f)),
        Steel = new(new(0.34f, 0.31f, 0.29f), new Surface(0.9f, 0.33f)),
        Gun = new(new(0.16f, 0.18f, 0.21f), new Surface(0.3f, 0.42f)),
        Soot = new(new(0.5f, 0.3f, 0.15f), new Surface(0.6f, 0.5f, 0.35f)),
        Fire = new(new(1f, 0.55f, 0.25f), new Surface(0f, 0.9f, 5f)),
        Rail = new(new(0.38f, 0.42f, 0.47f), new Surface(0f, 0.5f)),
        White = new(new(0.81f, 0.83f, 0.84f), new Surface(0f, 0.5f)),
        Rubber = new(new(0.10f, 0.11f, 0.12f), new Surface(0f, 0.85f));

    public static Finish Plain(float r, float g, float b, float rough = 0.6f) => new(new(r, g, b), new Surface(0f, rough));

    public static Finish Lamp(float r, float g, float b, float strength = 3f) => new(new(r, g, b), new Surface(0f, 0.9f, strength));
}

static class FinishBuilder
{
    /// <summary>Sets the material of the parts that are added next.</summary>
    public static MeshBuilder In(this MeshBuilder builder, Finish finish)
    {
        (builder.Colour, builder.Surface, builder.Strip) = (finish.Colour, finish.Surface, finish.Strip);
        return builder;
    }
}
