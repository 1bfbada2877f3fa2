using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Land, sea and sky of the battles, each a scene beside <see cref="SceneNames.Fight"/>.</summary>
public sealed class TerrainScenes : IContent
{
    /// <summary>Share of the loading that is done when the land has its shape; the rest is painting.</summary>
    const float Shaped = 0.2f;

    public void Register(Session session)
    {
        foreach (var (name, map) in BattleMaps.All)
            session.World.Scenes.Register(name, (_, progress) => Build(session.World.View, map, progress));
    }

    /// <summary>Puts a map into the active scene.</summary>
    public static void Place(BattleMap map) => PlaceLand(map, map.Shape().GetAwaiter().GetResult(), PlaceSky(map));

    static SceneObject PlaceSky(BattleMap map)
    {
        var sky = new SceneObject("Sky");
        sky.Add(new Sky { Mood = map.Mood, Overcast = map.Overcast });
        if (map.Overcast is { } layer)
            sky.Add(new DryAbove(layer));
        return sky;
    }

    static void PlaceLand(BattleMap map, Landscape shaped, SceneObject sky)
    {
        if (map.Storm > 0f)
            sky.Add(new SandStormTrigger { startsAfter = map.Storm });
        foreach (Cloud cloud in map.Clouds)
            CloudBuilder.Build(cloud, map.Mood);
        foreach (Swarm swarm in map.Swarms)
        {
            var place = new SceneObject("Fireflies") { Layer = FightConst.LAYER_17, Position = new Vector3(swarm.X, swarm.Y, swarm.Z) };
            place.Add(new Collider { Shape = ColliderShape.Sphere, Size = new Vector3(swarm.Radius * 2f) });
            place.Add<LightingBugsTrigger>();
        }
        (SceneObject land, SceneObject? sea) = Ground.Lay(map.Land, shaped.Surface);
        land.Add(new TerrainRenderer(shaped));
        map.Sights?.Place(shaped.Surface, map.Mood);
        sea?.Add<Sea>();
        sea?.Add<WScreenReflection>();
    }

    static IEnumerator<Wait> Build(View view, BattleMap map, Action<float> progress)
    {
        Task<Landscape> shaping = map.Shape();
        if (view.Watched)
        {
            PlaneModels.Prepare(Fleet.Plans.Keys);
            SiteModels.Prepare(PreFightInfo.Instance.MissionIndex);
            view.SkinsAhead.UnionWith([WornSheet.Skin, Masonry.Skin, .. Fleet.Plans.Keys.Select(name => PlaneSkins.Of(name))]);
        }
        // its painting takes longest, so it begins first
        SceneObject sky = PlaceSky(map);
        yield return Wait.For(shaping);
        progress(Shaped);
        PlaceLand(map, shaping.Result, sky);
        if (!view.Watched)
            yield break;
        // the next pictures ask for sky and land; from then on the window tells how far they are
        yield return Wait.Frame;
        yield return Wait.Frame;
        while (view.Painted < 1f)
        {
            progress(Shaped + (1f - Shaped) * view.Painted);
            yield return Wait.Frame;
        }
        // textures came through large pieces of memory; a battle leaves no garbage, so nothing else would give them back
        _ = Task.Run(static () => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive));
    }
}
