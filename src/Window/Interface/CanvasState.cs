using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>The part of the canvas that is stored by Save and restored by Restore.</summary>
/// <param name="Pose">transform from the caller's units to physical pixels</param>
readonly record struct CanvasState(Matrix3x2 Pose, float Alpha, ClipArea Clip)
{
    public Vector2 Place(float x, float y) => Vector2.Transform(new Vector2(x, y), Pose);

    public bool IsUpright => MathF.Abs(Pose.M12) + MathF.Abs(Pose.M21) < 1e-5f;

    /// <summary>Scale from the caller's units to physical pixels.</summary>
    public float Zoom => MathF.Sqrt(MathF.Abs(Pose.GetDeterminant()));

    /// <summary>True when the content is neither rotated nor being scaled. Edges and text are then aligned to whole pixels.</summary>
    public bool IsStill(float pixelScale) => IsUpright && MathF.Abs(Pose.M11 - pixelScale) + MathF.Abs(Pose.M22 - pixelScale) < 1e-4f;
}
