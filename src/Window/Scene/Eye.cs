using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A camera in the form that the shaders need. This is the only place where the left-handed coordinates of the world are converted to those
/// of OpenGL, whose z axis points backwards.</summary>
readonly struct Eye
{
    /// <summary>Distance to which the sea is visible, whatever the camera's own limit for objects.</summary>
    const float Horizon = 90000f;

    /// <param name="height">height of the picture in pixels</param>
    public Eye(Camera camera, float aspect, int height = 720)
        : this(camera.Object.Position, camera.Object.Right, camera.Object.Up, camera.Object.Forward)
    {
        Slope = MathF.Tan(camera.FieldOfView / 2f * Space.ToRadians);
        Aspect = aspect;
        Pixel = 2f * Slope / height;
        Projection = camera.FlatSize > 0f
            ? Flat(camera.FlatSize * aspect, camera.FlatSize, camera.Near, camera.Far)
            : Perspective(Slope, aspect, camera.Near, MathF.Max(camera.Far, Horizon));
        ToScreen = View * Projection;
    }

    Eye(Vector3 position, Vector3 right, Vector3 up, Vector3 forward)
    {
        (Position, Right, Up, Forward) = (position, right, up, forward);
        View = new Matrix4x4(
            right.X, up.X, -forward.X, 0,
            right.Y, up.Y, -forward.Y, 0,
            right.Z, up.Z, -forward.Z, 0,
            -Vector3.Dot(position, right), -Vector3.Dot(position, up), Vector3.Dot(position, forward), 1);
    }

    public Vector3 Position { get; }

    public Vector3 Right { get; }

    public Vector3 Up { get; }

    public Vector3 Forward { get; }

    public Matrix4x4 View { get; }

    public Matrix4x4 ToScreen { get; init; }

    Matrix4x4 Projection { get; init; }

    /// <summary>Tangent of half the vertical field of view.</summary>
    public float Slope { get; private init; }

    public float Aspect { get; private init; }

    /// <summary>Width of a pixel at a distance of one metre.</summary>
    public float Pixel { get; private init; }

    /// <summary>True for a view in a mirror, which reverses the order of every triangle's corners.</summary>
    public bool IsMirrored { get; private init; }

    /// <summary>Side of the triangles that is not drawn. The view reverses their order, and a mirror reverses it again.</summary>
    public int HiddenFace => IsMirrored ? 1 : 0;

    /// <summary>The view of this camera in a mirror.</summary>
    public Eye Mirrored(Plane mirror)
    {
        Matrix4x4 turned = Mirror.ReflectionMatrix(mirror);
        var eye = new Eye(Vector3.Transform(Position, turned), Vector3.TransformNormal(Right, turned), Vector3.TransformNormal(Up, turned),
            Vector3.TransformNormal(Forward, turned));
        return eye with { ToScreen = turned * ToScreen, Slope = Slope, Aspect = Aspect, Pixel = Pixel, Projection = Projection, IsMirrored = !IsMirrored };
    }

    /// <summary>The same view with its near plane moved onto another plane, so that nothing behind that is drawn.</summary>
    public Eye Before(Vector3 point, Vector3 normal)
    {
        Vector4 plane = Mirror.ClipPlaneInView(View, point, normal);
        var corner = new Vector4(MathF.Sign(plane.X) * Slope * Aspect, MathF.Sign(plane.Y) * Slope, -1f, 1f / Horizon);
        return this with { ToScreen = View * Mirror.ObliqueProjection(Projection, plane, corner) };
    }

    /// <summary>A view from the sun onto everything in a sphere, without perspective.</summary>
    public static Eye FromSun(Vector3 sun, Vector3 centre, float radius)
    {
        Vector3 forward = -sun, right = Space.Normal(Vector3.Cross(Vector3.UnitY, forward));
        if (right == Vector3.Zero)
            right = Vector3.UnitX;
        var eye = new Eye(centre + sun * radius * 3f, right, Vector3.Cross(forward, right), forward);
        return eye with { ToScreen = eye.View * Flat(radius, radius, radius * 0.5f, radius * 5.5f) };
    }

    static Matrix4x4 Perspective(float slope, float aspect, float near, float far) => new(
        1f / (slope * aspect), 0, 0, 0,
        0, 1f / slope, 0, 0,
        0, 0, (far + near) / (near - far), -1,
        0, 0, 2f * far * near / (near - far), 0);

    static Matrix4x4 Flat(float halfWidth, float halfHeight, float near, float far) => new(
        1f / halfWidth, 0, 0, 0,
        0, 1f / halfHeight, 0, 0,
        0, 0, -2f / (far - near), 0,
        0, 0, -(far + near) / (far - near), 1);
}
