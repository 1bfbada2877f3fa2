/*
 * Opens a gallery scene that looks along the flattest shore of a map with sea. Open checks the
 * name, starts a session and places the terrain; only then can Flattest search it, because Height
 * reads the terrain of the current world. The spot it finds decides both the direction of the sea
 * and where the camera stands.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Maps;

namespace Saltwing.Gallery;

/// <summary>A view from ten metres above the flattest beach of a battle map: "shore-Map_Coast".</summary>
static class Shores
{
    const string Prefix = "shore-";

    const float Eye = 10f, Reach = 7000f, Step = 45f, Around = 70f;

    public static string Names => string.Join(", ", BattleMaps.All.Where(static map => map.Value.Land.Sea).Select(static map => Prefix + map.Key));

    public static bool Open(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal) || !BattleMaps.All.TryGetValue(name[Prefix.Length..], out BattleMap? map) || !map.Land.Sea)
            return false;
        _ = new GameSession(World.Current);
        TerrainScenes.Place(map);
        Vector2 beach = Flattest();
        // Each part is the height on the side of smaller values minus that on the other, so the
        // vector points downhill, towards the sea: heights 5 and -3 give +8 on X.
        var sea = new Vector2(Height(beach - Vector2.UnitX * Around) - Height(beach + Vector2.UnitX * Around),
            Height(beach - Vector2.UnitY * Around) - Height(beach + Vector2.UnitY * Around));
        // along the water's edge, with a little more of the sea in view
        Vector2 along = Vector2.Normalize(new Vector2(-sea.Y, sea.X) + sea * 0.3f), from = beach - along * Around;
        var camera = new SceneObject("Camera");
        camera.SetPose(new Vector3(from.X, Eye, from.Y), Space.Look(new Vector3(along.X, -0.2f, along.Y)));
        camera.Add(new Camera());
        return true;
    }

    /// <summary>Height of the ground, also below the water.</summary>
    static float Height(Vector2 place) => World.Current.View.Terrain!.Surface!.HeightAt(place.X, place.Y);

    static Vector2 Flattest()
    {
        Vector2 best = default;
        float least = float.MaxValue;
        for (float x = -Reach; x <= Reach; x += Step)
        {
            for (float z = -Reach; z <= Reach; z += Step)
            {
                var place = new Vector2(x, z);
                if (MathF.Abs(Height(place)) > 0.3f)
                    continue;
                // Sums how far eight points on a circle around the place lie from height zero,
                // above or below; the lowest sum counts as flattest.
                float steep = Enumerable.Range(0, 8).Select(i => MathF.SinCos(i * MathF.Tau / 8f))
                    .Sum(turn => MathF.Abs(Height(place + new Vector2(turn.Cos, turn.Sin) * Around)));
                if (steep < least)
                    (least, best) = (steep, place);
            }
        }
        // This is still the origin if no grid point lay within 0.3 of height zero.
        return best;
    }
}
