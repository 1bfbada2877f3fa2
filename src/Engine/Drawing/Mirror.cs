using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Makes a surface of its object a mirror: a small picture of the scene as the viewer sees it there, which the object's
/// material shows in place of the sky. It is drawn anew for each picture in which the object is in sight.</summary>
public sealed class Mirror : Component
{
    /// <summary>Water mirrors for itself.</summary>
    const int WaterLayer = 4;

    static int made;

    readonly Dictionary<Camera, Camera> reflectionCameras = [];

    /// <summary>Without the light of blasts: the eye does not miss it in there.</summary>
    public bool m_DisablePixelLights { get; set; } = true;

    /// <summary>Pixels to a side.</summary>
    public int m_TextureSize { get; set; } = 256;

    /// <summary>Things are seen in it only from so many metres before the surface, so that no foot shows through.</summary>
    public float m_ClipPlaneOffset { get; set; } = 0.07f;

    /// <summary>Faces upwards; else it turns its face to the viewer.</summary>
    public bool m_IsFlatMirror { get; set; } = true;

    /// <summary>From the object to the surface.</summary>
    public Vector3 offset { get; set; }

    /// <summary>One bit for each layer that it shows.</summary>
    public int m_ReflectLayers { get; set; } = -1;

    public RenderTarget? m_ReflectionTexture { get; private set; }

    public Vector3 Point => Object.Position + offset;

    public Vector3 NormalFor(Camera viewer) => m_IsFlatMirror ? Object.Up : Space.Normal(viewer.Object.Position - Object.Position);

    /// <summary>The plane in which everything is turned round.</summary>
    public Plane PlaneFor(Camera viewer)
    {
        Vector3 normal = NormalFor(viewer);
        return new Plane(normal, -Vector3.Dot(normal, Point) - m_ClipPlaneOffset);
    }

    /// <summary>The hidden camera behind the surface that has in view whatever this viewer can see in it. Its target tells the window the
    /// picture's size and name.</summary>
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
        // upside down, but what a camera has in view is the same above and below its middle
        hidden.Object.SetPose(Vector3.Transform(viewer.Object.Position, turned),
            Space.Look(Vector3.TransformNormal(viewer.Object.Forward, turned), -Vector3.TransformNormal(viewer.Object.Up, turned)));
        return hidden;
    }

    void CopyViewSettings(Camera viewer, Camera hidden)
    {
        (hidden.FieldOfView, hidden.Near, hidden.Far, hidden.FlatSize) = (viewer.FieldOfView, viewer.Near, viewer.Far, viewer.FlatSize);
        hidden.Mask = m_ReflectLayers & ~(1 << WaterLayer);
    }

    /// <summary>Turns a point round in a plane.</summary>
    public static Matrix4x4 ReflectionMatrix(in Plane plane)
    {
        var (n, d) = (plane.Normal, plane.D);
        return new Matrix4x4(
            1f - 2f * n.X * n.X, -2f * n.X * n.Y, -2f * n.X * n.Z, 0f,
            -2f * n.X * n.Y, 1f - 2f * n.Y * n.Y, -2f * n.Y * n.Z, 0f,
            -2f * n.X * n.Z, -2f * n.Y * n.Z, 1f - 2f * n.Z * n.Z, 0f,
            -2f * n.X * d, -2f * n.Y * d, -2f * n.Z * d, 1f);
    }

    /// <summary>A plane of the world as an eye with this view has it.</summary>
    public static Vector4 ClipPlaneInView(in Matrix4x4 view, Vector3 point, Vector3 normal)
    {
        Vector3 there = Vector3.Transform(point, view), way = Space.Normal(Vector3.TransformNormal(normal, view));
        return new Vector4(way, -Vector3.Dot(there, way));
    }

    /// <summary>The same projection with its near plane laid onto another one: nothing behind that is drawn.</summary>
    /// <param name="corner">of what the projection sees, the one that lies farthest before the plane</param>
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

    protected internal override void CopyFrom(Component source)
    {
        var m = (Mirror)source;
        (m_DisablePixelLights, m_TextureSize, m_ClipPlaneOffset, m_IsFlatMirror, offset, m_ReflectLayers) =
            (m.m_DisablePixelLights, m.m_TextureSize, m.m_ClipPlaneOffset, m.m_IsFlatMirror, m.offset, m.m_ReflectLayers);
    }
}
