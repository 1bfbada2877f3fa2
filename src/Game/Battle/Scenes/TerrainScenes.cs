using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenes with land, sea and sky of each battle map. They are loaded in addition to <see cref="SceneNames.Fight"/>.</summary>
public sealed class TerrainScenes : IContent
{
    /// <summary>Progress of loading when the shape of the land is ready. The rest is for its textures.</summary>
    const float Shaped = 0.2f;

    public void Register(Session session)
    {
        foreach (var (name, map) in BattleMaps.All)
            session.World.Scenes.Register(name, (_, progress) => Build(session.World.View, map, progress));
    }

    /// <summary>Builds a map in the active scene.</summary>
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
        // the textures of the sky take longest, so they are started first
        SceneObject sky = PlaceSky(map);
        yield return Wait.For(shaping);
        progress(Shaped);
        PlaceLand(map, shaping.Result, sky);
        if (!view.Watched)
            yield break;
        // sky and land request their textures in the next two frames; after that the view knows the progress
        yield return Wait.Frame;
        yield return Wait.Frame;
        while (view.Painted < 1f)
        {
            progress(Shaped + (1f - Shaped) * view.Painted);
            yield return Wait.Frame;
        }
        // frees the large buffers that the textures needed: during the battle almost no garbage is created, so no collection would free them
        _ = Task.Run(static () => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive));
    }
}
