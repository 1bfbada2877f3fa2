using Saltwing.Game.Maps;

namespace Saltwing.Game;

/// <summary>Land, sea and sky of the battles, each a scene beside <see cref="SceneNames.Fight"/>.</summary>
sealed class TerrainScenes : IContent
{
    public void Register(GameSession session)
    {
        Add(session, TerrainNames.Map_Islandday, Lands.Islands, Moods.Day);
        Add(session, TerrainNames.Map_Islanddusk, Lands.Islands, Moods.Dusk);
    }

    static void Add(GameSession session, TerrainNames name, LandPlan plan, Mood mood) =>
        session.World.Scenes.Register(name.ToString(), (_, progress) => Build(plan, mood, progress));

    static IEnumerator<Wait> Build(LandPlan plan, Mood mood, Action<float> progress)
    {
        new SceneObject("Sky").Add(new Sky { Mood = mood });
        progress(0.2f);
        Task<TerrainSurface> shaping = Task.Run(() => LandShaper.Shape(plan));
        yield return Wait.For(shaping);
        progress(0.9f);
        var land = new SceneObject("Land") { Layer = FightConst.LAYER_TERRAIN };
        land.Add(new TerrainRenderer(shaping.Result));
        land.Add(new Collider { Terrain = shaping.Result });
        land.Add<GorudTrigger>();
        var sea = new SceneObject("Sea") { Layer = FightConst.LAYER_WATER };
        sea.Add<Sea>();
        sea.Add(new Collider { Shape = ColliderShape.Water });
    }
}
