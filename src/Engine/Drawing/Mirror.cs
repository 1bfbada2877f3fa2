using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Makes the surface of its object a mirror. The object's material shows a small picture of the scene in place of the sky, drawn again for
/// each picture in which the object is in sight.</summary>
public sealed class Mirror : Component
{
    /// <summary>Left out of the mirror, because water has its own reflections.</summary>
    const int WaterLayer = 4;

    static int made;

    readonly Dictionary<Camera, Camera> reflectionCameras = [];

    /// <summary>Draws the reflection without the light of explosions, which nobody misses there.</summary>
    public bool m_DisablePixelLights { get; set; } = true;

    /// <summary>Width and height of the mirrored picture in pixels.</summary>
    public int m_TextureSize { get; set; } = 256;

    /// <summary>Distance in metres from the surface at which reflected objects begin, so that none shows through it.</summary>
    public float m_ClipPlaneOffset { get; set; } = 0.07f;

    /// <summary>True for a mirror that faces upwards; otherwise it turns towards the viewer.</summary>
    public bool m_IsFlatMirror { get; set; } = true;

    /// <summary>Position of the surface relative to the object.</summary>
    public Vector3 offset { get; set; }

    /// <summary>Layers that the mirror shows, one bit each.</summary>
    public int m_ReflectLayers { get; set; } = -1;

    public RenderTarget? m_ReflectionTexture { get; private set; }

    public Vector3 Point => Object.Position + offset;

    public Vector3 NormalFor(Camera viewer) => m_IsFlatMirror ? Object.Up : Space.Normal(viewer.Object.Position - Object.Position);

    /// <summary>Plane of the reflection for a viewer.</summary>
    public Plane PlaneFor(Camera viewer)
    {
        Vector3 normal = NormalFor(viewer);
        return new Plane(normal, -Vector3.Dot(normal, Point) - m_ClipPlaneOffset);
    }

    /// <summary>Places the hidden camera behind the surface, with a view of everything that this viewer can see in the mirror. Its target gives the
    /// window the size and name of the picture.</summary>
    public Camera PrepareTargets(Camera viewer)
    {
        if (m_ReflectionTexture?.Width != m_TextureSize)
        {
            m_ReflectionTexture = new RenderTarget($"mirror {++made}", m_TextureSize, m_TextureSize);
            Get<MeshRenderer>()?.Material.Mirrored = m_ReflectionTexture;
        }
        if (!reflectionCameras.TryGetValue(viewer, out Camera? hidden) || !hidden.Exists())
            reflectionCameras[viewer] = hidden = new SceneObject($"Behind {Object.Name}").Add(new Camera { Enabled = false });
        CopyViewSettings(viewer, hidden);
        Matrix4x4 turned = ReflectionMatrix(PlaneFor(viewer));
        // the hidden camera's picture is upside down, but its field of view is the same above and below the centre
        hidden.Object.SetPose(Vector3.Transform(viewer.Object.Position, turned),
            Space.Look(Vector3.TransformNormal(viewer.Object.Forward, turned), -Vector3.TransformNormal(viewer.Object.Up, turned)));
        return hidden;
    }

    void CopyViewSettings(Camera viewer, Camera hidden)
    {
        (hidden.FieldOfView, hidden.Near, hidden.Far, hidden.FlatSize) = (viewer.FieldOfView, viewer.Near, viewer.Far, viewer.FlatSize);
        hidden.Mask = m_ReflectLayers & ~(1 << WaterLayer);
    }

    /// <summary>Matrix that mirrors points in a plane.</summary>
    public static Matrix4x4 ReflectionMatrix(in Plane plane)
    {
        var (n, d) = (plane.Normal, plane.D);
        return new Matrix4x4(
            1f - 2f * n.X * n.X, -2f * n.X * n.Y, -2f * n.X * n.Z, 0f,
            -2f * n.X * n.Y, 1f - 2f * n.Y * n.Y, -2f * n.Y * n.Z, 0f,
            -2f * n.X * n.Z, -2f * n.Y * n.Z, 1f - 2f * n.Z * n.Z, 0f,
            -2f * n.X * d, -2f * n.Y * d, -2f * n.Z * d, 1f);
    }

    /// <summary>Plane of the world in the coordinates of a camera.</summary>
    public static Vector4 ClipPlaneInView(in Matrix4x4 view, Vector3 point, Vector3 normal)
    {
        Vector3 there = Vector3.Transform(point, view), way = Space.Normal(Vector3.TransformNormal(normal, view));
        return new Vector4(way, -Vector3.Dot(there, way));
    }

    /// <summary>Moves the near plane of a projection onto another plane, so that nothing behind it is drawn.</summary>
    /// <param name="corner">the corner of the view volume that lies farthest in front of the plane</param>
    public static Matrix4x4 ObliqueProjection(Matrix4x4 projection, Vector4 plane, Vector4 corner)
    {
        Vector4 c = plane * (2f / Vector4.Dot(plane, corner));
        (projection.M13, projection.M23, projection.M33, projection.M43) =
            (c.X - projection.M14, c.Y - projection.M24, c.Z - projection.M34, c.W - projection.M44);
        return projection;
    }

    protected override void OnEnabled() => World.View.Mirrors.Add(this);

    protected override void OnDisabled()
    {
        World.View.Mirrors.Remove(this);
        foreach (Camera hidden in reflectionCameras.Values.Where(static camera => camera.Exists()))
            hidden.Object.Destroy();
        reflectionCameras.Clear();
        m_ReflectionTexture = null;
        Get<MeshRenderer>()?.Material.Mirrored = null;
    }
}
