using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Draws a mesh at the position of its object.</summary>
public sealed class MeshRenderer : Component
{
    public MeshRenderer()
    {
    }

    public MeshRenderer(Mesh mesh, Material material)
    {
        Mesh = mesh;
        Material = material;
    }

    public Mesh? Mesh { get; set; }

    public Material Material { get; set; } = new();

    /// <summary>Simpler mesh for distances at which the object is only a few pixels large.</summary>
    public Mesh? FarMesh { get; set; }

    /// <summary>Distance in metres from which the far mesh is drawn. It grows with the scale of the object.</summary>
    public float FarDistance { get; set; } = 400f;

    /// <summary>True for objects that cast sharp shadows on themselves and on each other, such as a plane that fills the picture.</summary>
    public bool Shadowed { get; set; }

    /// <summary>The mesh for the current distance, or null when the camera does not see it.</summary>
    public Mesh? For(Camera camera)
    {
        if (Mesh is null || !camera.SeesLayer(Object.Layer))
            return null;
        Vector3 scale = Vector3.Abs(Object.Scale);
        float size = MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)), away = FarDistance * size;
        if (!camera.Sees(Object.ToWorld(Mesh.Centre), Mesh.Radius * size))
            return null;
        bool far = FarMesh is not null && Vector3.DistanceSquared(camera.Object.Position, Object.Position) > away * away;
        return far ? FarMesh!.Triangles > 0 ? FarMesh : null : Mesh;
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);
}
