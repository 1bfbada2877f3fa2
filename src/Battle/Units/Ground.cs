namespace Saltwing.Battle;

/// <summary>What lies below a battle: planes crash on it, guns stand on it, ships float on it. The picture paints it.</summary>
public sealed class Ground : Component
{
    /// <summary>Ships float at this height.</summary>
    public const float WaterLine = 0f;

    TerrainSurface surface = null!;
    bool sea;

    /// <summary>Puts the land into the active scene, and the sea around it unless it is dry.</summary>
    public static (SceneObject Land, SceneObject? Sea) Lay(LandPlan plan, TerrainSurface surface)
    {
        var land = new SceneObject("Land") { Layer = FightConst.LAYER_TERRAIN };
        land.Add(new Collider { Terrain = surface });
        land.Add<GorudTrigger>();
        TheOne<Ground>.Now = land.Add(new Ground { surface = surface, sea = plan.Sea });
        if (!plan.Sea)
            return (land, null);
        var water = new SceneObject("Sea") { Layer = FightConst.LAYER_WATER };
        water.Add(new Collider { Shape = ColliderShape.Water });
        return (land, water);
    }

    /// <summary>Land or water, whichever is higher. Without any land there is only sea.</summary>
    public static float HeightAt(float x, float z)
    {
        if (TheOne<Ground>.Now is not { } here)
            return WaterLine;
        float land = here.surface.HeightAt(x, z);
        return here.sea ? MathF.Max(land, WaterLine) : land;
    }
}
