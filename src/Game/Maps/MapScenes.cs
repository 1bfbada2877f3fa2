using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>The scene of every battle map: ground and water to look at and to crash into, sky and light.</summary>
public sealed class MapScenes : IContent
{
    public const string Ground = "Ground", Water = "Water", Weather = "Weather";

    public void Register(GameSession session)
    {
        foreach (string name in BattleMaps.All.Keys)
        {
            if (!session.World.Scenes.Knows(name))
                session.World.Scenes.Register(name, (_, progress) => Build(session.World, BattleMaps.All[name], progress));
        }
    }

    static IEnumerator<Wait> Build(World world, BattleMap map, Action<float> progress)
    {
        Task<TerrainSurface> shaping = Task.Run(() => LandShaper.Shape(map.Land));
        yield return Wait.For(shaping);
        Place(map, shaping.Result);
        progress(0.1f);
        if (!world.View.Watched)
            yield break;
        // the next picture asks for sky and land; from then on the window tells how far they are
        yield return Wait.Frame;
        yield return Wait.Frame;
        while (world.View.Painted < 1f)
        {
            progress(0.1f + 0.9f * world.View.Painted);
            yield return Wait.Frame;
        }
    }

    /// <summary>Puts the objects of a map into the active scene.</summary>
    public static void Place(BattleMap map, TerrainSurface surface)
    {
        new SceneObject(Weather).Add(new Sky { Mood = map.Mood });
        var ground = new SceneObject(Ground) { Layer = FightConst.LAYER_TERRAIN };
        ground.Add(new TerrainRenderer(surface, map.Colours));
        ground.Add(new Collider { Terrain = surface });
        if (!map.Sea)
            return;
        var water = new SceneObject(Water) { Layer = FightConst.LAYER_WATER };
        water.Add(new Sea());
        water.Add(new Collider { Shape = ColliderShape.Water });
    }
}
