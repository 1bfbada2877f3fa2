using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>A corner in physical pixels. The colour is multiplied by its alpha; with an alpha of 0 it is added to the background as light.</summary>
struct Corner(Vector2 at, Vector2 uv, Vector4 light)
{
    public Vector2 At = at, Uv = uv;
    public Vector4 Light = light;

    public static Corner Between(in Corner a, in Corner b, float t) =>
        new(Vector2.Lerp(a.At, b.At, t), Vector2.Lerp(a.Uv, b.Uv, t), Vector4.Lerp(a.Light, b.Light, t));

    /// <summary>True when the corner only darkens the background.</summary>
    public readonly bool IsShade => Light is { X: 0, Y: 0, Z: 0 };
}
