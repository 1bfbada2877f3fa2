using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Helper methods for building simple models, and the cache of finished ones.</summary>
static class Kit
{
    static readonly ConcurrentDictionary<(string, MethodInfo), Lazy<Model>> shelf = new();

    /// <summary>Builds a model at the first call, and returns the same one afterwards. Another method may build another model with this name.</summary>
    public static Model Once(string name, Func<Model> build) => shelf.GetOrAdd((name, build.Method), _ => new Lazy<Model>(build)).Value;

    /// <summary>Number of triangles above which a model gets a simpler mesh for the distance. That of machines is lower, because they have many triangles
    /// for their size.</summary>
    const int Plain = 900, PlainMachine = 250;

    /// <summary>Metres: height of a storey in the texture of walls, and width of the worn edges of walls.</summary>
    const float Storey = 4f, WallEdges = 0.07f;

    const float FarDetail = 0.34f, FarSizes = 9f;

    /// <summary>Width of worn edges and of metal sheets, as factors for the reach of contact shadows.</summary>
    const float Edges = 0.02f, Sheets = 2.4f;

    /// <summary>Creates a model with one mesh and additional parts.</summary>
    /// <param name="reach">reach of the shadows between its parts, in metres</param>
    public static Model Make(string name, float reach, Action<MeshBuilder> shape, params Model[] parts) =>
        Make(name, reach, new(), null, shape, parts);

    /// <summary>Creates a model of painted, worn metal.</summary>
    public static Model Machine(string name, float reach, Action<MeshBuilder> shape, params Model[] parts) =>
        Make(name, reach, new(reach * Edges, reach * Sheets), WornSheet.Skin, shape, parts);

    /// <summary>Creates a model of walls, roofs and trodden earth.</summary>
    public static Model Building(string name, float reach, Action<MeshBuilder> shape, params Model[] parts) =>
        Make(name, reach, new(WallEdges, Storey: Storey), Masonry.Skin, shape, parts);

    static Model Make(string name, float reach, Wrap wrap, Skin? skin, Action<MeshBuilder> shape, Model[] parts)
    {
        Mesh Build(float detail)
        {
            var m = new MeshBuilder { Detail = detail, Bevel = wrap.Bevel, Sheet = wrap.Sheet, Storey = wrap.Storey };
            shape(m);
            m.ContactShade(reach, detail < 1f ? 10 : skin is null ? 24 : 16);
            return m.Build();
        }

        Mesh near = Build(1f);
        bool large = near.Triangles > (skin is null ? Plain : PlainMachine);
        return new Model(name)
        {
            Mesh = near,
            FarMesh = large ? Build(FarDetail) : null,
            FarDistance = near.Radius * FarSizes,
            Material = new Material(name) { Skin = skin },
            Parts = [.. parts],
        };
    }

    /// <summary>Scale of a skin's texture on a model, see <see cref="MeshBuilder"/>.</summary>
    readonly record struct Wrap(float Bevel = 0f, float Sheet = 0f, float Storey = 0f);

    /// <summary>Copies a model to another place, if wanted with another name.</summary>
    public static Model At(this Model model, Vector3 place, float heading = 0f, string? name = null) => new(name ?? model.Name)
    {
        Position = place,
        Angles = new Vector3(0f, heading, 0f),
        Mesh = model.Mesh,
        FarMesh = model.FarMesh,
        FarDistance = model.FarDistance,
        Material = model.Material,
        Equip = model.Equip,
        Parts = model.Parts,
    };

    public static void Box(this MeshBuilder m, float x, float y, float z, float halfX, float halfY, float halfZ, float topX = 1f, float topZ = 1f) =>
        m.Box(new Vector3(x, y, z), new Vector3(halfX, halfY, halfZ), topX, topZ);

    /// <summary>Adds an upright post.</summary>
    public static void Pillar(this MeshBuilder m, float x, float y, float z, float height, float radius, float topRadius = -1f, int around = 10) =>
        m.Post(new Vector3(x, y, z), new Vector3(x, y + height, z), radius, topRadius < 0f ? radius : topRadius, around);

    /// <summary>Adds a dome.</summary>
    public static void Dome(this MeshBuilder m, float x, float y, float z, float radius, float height, int around = 14)
    {
        Vector3 At(float u, float v)
        {
            (float sin, float cos) = MathF.SinCos(u * MathF.PI / 2f);
            return new Vector3(x + radius * cos * MathF.Cos(v * MathF.Tau), y + height * sin, z + radius * cos * MathF.Sin(v * MathF.Tau));
        }

        m.Patch(5, around, At, (_, _) => new Vector3(x, y - 0.1f, z));
    }
}
