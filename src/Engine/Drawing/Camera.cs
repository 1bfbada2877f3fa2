using System.Numerics;

namespace Saltwing.Engine;

public enum CameraClear { Sky, Colour, Nothing }

/// <summary>A camera that looks along the forward axis of its object.</summary>
public sealed class Camera : Component
{
    /// <summary>Vertical angle of view, in degrees.</summary>
    public float FieldOfView { get; set; } = 55f;

    public float Near { get; set; } = 2f;

    public float Far { get; set; } = 20000f;

    /// <summary>Background of the picture: sky and sea, a plain colour, or the picture of the cameras below.</summary>
    public CameraClear Clear { get; set; }

    public Colour Background { get; set; } = Colour.Black;

    /// <summary>Layers that the camera draws, one bit each.</summary>
    public int Mask { get; set; } = -1;

    /// <summary>Picture to draw into. Null: the screen.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Half the height of the picture, in units of the scene, for a camera without perspective; 0 with perspective.</summary>
    public float FlatSize { get; set; }

    public float Aspect => Target is { } t ? t.Width / (float)t.Height : World.View.ScreenSize.X / World.View.ScreenSize.Y;

    /// <summary>Position of a point in the picture: x and y from 0 at the lower left to 1, z the distance in front of the camera, negative behind it.</summary>
    public Vector3 ToViewport(Vector3 point)
    {
        Vector3 way = point - Object.Position;
        float depth = Vector3.Dot(way, Object.Forward);
        float half = FlatSize > 0f ? FlatSize : MathF.Tan(FieldOfView / 2f * Space.ToRadians) * MathF.Max(MathF.Abs(depth), 1e-6f);
        return new Vector3(
            Vector3.Dot(way, Object.Right) / (2f * half * Aspect) + 0.5f,
            Vector3.Dot(way, Object.Up) / (2f * half) + 0.5f,
            depth);
    }

    /// <summary>Like <see cref="ToViewport"/>, but in logical pixels of the screen, with y upwards.</summary>
    public Vector3 ToScreen(Vector3 point) => ToViewport(point) * new Vector3(World.View.ScreenSize, 1f);

    /// <summary>Whether any part of a sphere can be in the picture. Objects in front of it are not considered.</summary>
    public bool Sees(Vector3 centre, float radius)
    {
        Vector3 way = centre - Object.Position;
        float depth = Vector3.Dot(way, Object.Forward);
        if (depth < Near - radius || depth > Far + radius)
            return false;
        float x = MathF.Abs(Vector3.Dot(way, Object.Right)), y = MathF.Abs(Vector3.Dot(way, Object.Up));
        if (FlatSize > 0f)
            return x < FlatSize * Aspect + radius && y < FlatSize + radius;
        float up = MathF.Tan(FieldOfView / 2f * Space.ToRadians), side = up * Aspect;
        return x - depth * side < radius * MathF.Sqrt(1f + side * side) && y - depth * up < radius * MathF.Sqrt(1f + up * up);
    }

    public bool SeesLayer(int layer) => (Mask & 1 << layer) != 0;

    protected override void OnEnabled() => World.View.Cameras.Add(this);

    protected override void OnDisabled() => World.View.Cameras.Remove(this);
}
