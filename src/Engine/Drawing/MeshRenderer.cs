using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Draws a mesh where its object is.</summary>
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

    /// <summary>Takes the place of the mesh where it would be only a few pixels large.</summary>
    public Mesh? FarMesh { get; set; }

    /// <summary>In the mesh's own metres: what is shown larger keeps its details for longer.</summary>
    public float FarDistance { get; set; } = 400f;

    /// <summary>Throws a sharp shadow on itself and on its neighbours that do so too: for the plane that fills the picture.</summary>
    public bool Shadowed { get; set; }

    /// <summary>The mesh that suits the distance, or none when the camera cannot see it.</summary>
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

    protected internal override void CopyFrom(Component source)
    {
        var r = (MeshRenderer)source;
        (Mesh, FarMesh, FarDistance, Shadowed) = (r.Mesh, r.FarMesh, r.FarDistance, r.Shadowed);
        Material = r.Material.Copy();
    }
}
