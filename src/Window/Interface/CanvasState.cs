using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>What the canvas remembers between Save and Restore.</summary>
/// <param name="Pose">from the units of the caller to physical pixels</param>
readonly record struct CanvasState(Matrix3x2 Pose, float Alpha, ClipArea Clip)
{
    public Vector2 Place(float x, float y) => Vector2.Transform(new Vector2(x, y), Pose);

    public bool IsUpright => MathF.Abs(Pose.M12) + MathF.Abs(Pose.M21) < 1e-5f;

    /// <summary>How much larger than in the caller's units things appear.</summary>
    public float Zoom => MathF.Sqrt(MathF.Abs(Pose.GetDeterminant()));

    /// <summary>Neither turned nor in the middle of growing: edges and text stand on whole pixels then.</summary>
    public bool IsStill(float pixelScale) => IsUpright && MathF.Abs(Pose.M11 - pixelScale) + MathF.Abs(Pose.M22 - pixelScale) < 1e-4f;
}
