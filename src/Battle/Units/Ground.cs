namespace Saltwing.Battle;

/// <summary>The land and the sea below a battle. Planes crash on them, guns stand and ships float on them. The game draws them.</summary>
public sealed class Ground : Component
{
    /// <summary>Height of the sea.</summary>
    public const float WaterLine = 0f;

    TerrainSurface surface = null!;
    bool sea;

    /// <summary>Creates the land in the active scene, and the sea if the plan has one.</summary>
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

    /// <summary>Height of the land or the sea, whichever is higher. Without land there is only sea.</summary>
    public static float HeightAt(float x, float z)
    {
        if (TheOne<Ground>.Now is not { } here)
            return WaterLine;
        float land = here.surface.HeightAt(x, z);
        return here.sea ? MathF.Max(land, WaterLine) : land;
    }
}
