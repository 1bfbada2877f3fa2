using System.Collections.Concurrent;
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Short ways to describe simple models, and the shelf on which finished ones stand.</summary>
static class Kit
{
    static readonly ConcurrentDictionary<string, Lazy<Model>> shelf = new();

    /// <summary>Builds a model once and gives out the same one afterwards.</summary>
    public static Model Once(string name, Func<Model> build) => shelf.GetOrAdd(name, _ => new Lazy<Model>(build)).Value;

    /// <summary>What has more triangles gets a plain twin for the distance; machines have many for their size.</summary>
    const int Plain = 900, PlainMachine = 250;

    /// <summary>Metres of a storey, and how wide the broken edges of walls are.</summary>
    const float Storey = 4f, WallEdges = 0.07f;

    const float FarDetail = 0.34f, FarSizes = 9f;

    /// <summary>How wide broken edges and sheets of metal are, for each metre in which things shade each other.</summary>
    const float Edges = 0.02f, Sheets = 2.4f;

    /// <summary>A model of one mesh with parts on it.</summary>
    /// <param name="reach">how far its pieces shade each other, in metres</param>
    public static Model Make(string name, float reach, Action<MeshBuilder> shape, params Model[] parts) =>
        Make(name, reach, new(), null, shape, parts);

    /// <summary>The same of painted metal that has seen weather.</summary>
    public static Model Machine(string name, float reach, Action<MeshBuilder> shape, params Model[] parts) =>
        Make(name, reach, new(reach * Edges, reach * Sheets), WornSheet.Skin, shape, parts);

    /// <summary>The same of walls, roofs and trodden earth.</summary>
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

    /// <summary>How a skin lies on a model, see <see cref="MeshBuilder"/>.</summary>
    readonly record struct Wrap(float Bevel = 0f, float Sheet = 0f, float Storey = 0f);

    /// <summary>The same model at another place, with a name of its own.</summary>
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

    /// <summary>An upright post that stands on a point.</summary>
    public static void Pillar(this MeshBuilder m, float x, float y, float z, float height, float radius, float topRadius = -1f, int around = 10) =>
        m.Post(new Vector3(x, y, z), new Vector3(x, y + height, z), radius, topRadius < 0f ? radius : topRadius, around);

    /// <summary>A round roof.</summary>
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
