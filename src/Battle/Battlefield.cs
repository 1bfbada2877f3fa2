namespace Saltwing.Battle;

/// <summary>Sets up the parts that every battle needs besides its mission: collision layers and managers.</summary>
public sealed class Battlefield : IContent
{
    public void Register(Session session)
    {
        for (int layer = 0; layer < 32; layer++)
            session.World.Collision.SetMeets(layer, Layers.Meets(layer));
    }

    public static SceneObject Furnish()
    {
        var managers = new SceneObject("Managers");
        managers.Add<ObjectPoolMgr>();
        managers.Add<FightUnitsInfo>();
        managers.Add<BurstMgr>();
        managers.Add<BuffMgr>();
        return managers;
    }
}
