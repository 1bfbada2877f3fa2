namespace Saltwing.Battle;

/// <summary>Collision layers: which of them report contacts with each other, and the masks for each kind of search.</summary>
public static class Layers
{
    const int Water = 1 << FightConst.LAYER_WATER;
    const int Terrain = 1 << FightConst.LAYER_TERRAIN;
    public const int Units = 1 << FightConst.LAYER_UNIT;

    /// <summary>Layers of units, projectiles and other moving objects, which report contacts with all layers. The other layers report contacts only
    /// with these.</summary>
    const int Moving = Units | 1 << FightConst.LAYER_17;

    const int Known = Moving | Water | Terrain | 1 << FightConst.LAYER_16 | 1 << FightConst.LAYER_18
        | 1 << FightConst.LAYER_21 | 1 << FightConst.LAYER_23 | 1 << FightConst.LAYER_25;

    public const int LockSight = 1 << FightConst.LAYER_23;
    public const int LockSightOverLand = LockSight | Terrain;
    public const int TurretSight = Terrain;
    public const int FlightProbe = Water | Terrain | Units;
    /// <summary>Everything that stops a round, including scenery in front of an enemy.</summary>
    public const int CannonAim = Water | Terrain | Units | 1 << FightConst.LAYER_16 | 1 << FightConst.LAYER_23;
    public const int CrashProbe = Water | Terrain;
    public const int DropAim = Water | Terrain | Units;
    public const int DropLanding = Water | Terrain;
    public const int Blast = Units;

    /// <summary>The layers that report contacts with a layer, as a mask.</summary>
    public static int Meets(int layer) => (1 << layer & Moving) != 0 ? Known : (1 << layer & Known) != 0 ? Moving : 0;
}
