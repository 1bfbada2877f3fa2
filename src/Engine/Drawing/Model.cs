using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A template for scene objects: meshes on named parts that can move separately, and named points without a mesh. All copies share the
/// meshes, but each has its own materials.</summary>
public sealed class Model(string name)
{
    public string Name { get; } = name;

    public Vector3 Position { get; init; }

    public Vector3 Angles { get; init; }

    public Mesh? Mesh { get; init; }

    public Mesh? FarMesh { get; init; }

    public float FarDistance { get; init; } = 400f;

    public Material? Material { get; init; }

    /// <summary>True when the model casts sharp shadows on itself and its neighbours.</summary>
    public bool Shadowed { get; init; }

    /// <summary>Adds the other components of the object, such as flames and lights.</summary>
    public Action<SceneObject>? Equip { get; init; }

    public List<Model> Parts { get; init; } = [];

    /// <summary>A named point without a mesh, such as a muzzle, a hardpoint or a wing tip.</summary>
    public static Model Point(string name, Vector3 position, Vector3 angles = default) => new(name) { Position = position, Angles = angles };

    /// <summary>Prepares all meshes of a model that will soon be drawn, see <see cref="Mesh.Prepare"/>.</summary>
    public Task Prepare() =>
        Task.WhenAll([Mesh?.Prepare() ?? Task.CompletedTask, FarMesh?.Prepare() ?? Task.CompletedTask, .. Parts.Select(static part => part.Prepare())]);

    /// <summary>Creates scene objects for the model and its parts.</summary>
    public SceneObject Place(SceneObject? parent = null, string? name = null)
    {
        if (World.Current.View.Watched)
            Prepare();
        return Place(parent, name, []);
    }

    SceneObject Place(SceneObject? parent, string? name, Dictionary<Material, Material> materials)
    {
        var made = new SceneObject(name ?? Name, parent);
        made.SetLocalPose(Position, Space.Euler(Angles));
        if (Mesh is not null)
        {
            Material shared = Material ?? throw new InvalidOperationException($"part {Name} has a mesh but no material");
            if (!materials.TryGetValue(shared, out Material? own))
                materials[shared] = own = shared.Copy();
            made.Add(new MeshRenderer(Mesh, own) { FarMesh = FarMesh, FarDistance = FarDistance, Shadowed = Shadowed });
        }
        Equip?.Invoke(made);
        foreach (Model part in Parts)
            part.Place(made, null, materials);
        return made;
    }
}
