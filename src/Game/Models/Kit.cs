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

    /// <summary>What has more triangles gets a plain twin for the distance.</summary>
    const int Plain = 900;

    const float FarDetail = 0.34f, FarSizes = 9f;

    /// <summary>A model of one mesh with parts on it.</summary>
    /// <param name="reach">how far its pieces shade each other, in metres</param>
    public static Model Make(string name, float reach, Action<MeshBuilder> shape, params Model[] parts)
    {
        Mesh near = Build(shape, reach, 1f);
        bool large = near.Triangles > Plain;
        return new Model(name)
        {
            Mesh = near, FarMesh = large ? Build(shape, reach, FarDetail)
                : null, FarDistance = near.Radius * FarSizes, Material = new Material(name), Parts = [.. parts],
        };
    }

    static Mesh Build(Action<MeshBuilder> shape, float reach, float detail)
    {
        var m = new MeshBuilder { Detail = detail };
        shape(m);
        m.ContactShade(reach, detail < 1f ? 10 : 24);
        return m.Build();
    }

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
