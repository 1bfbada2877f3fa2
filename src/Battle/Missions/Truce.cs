namespace Saltwing.Battle;

/// <summary>Rules for the time after a mission is won: AI units stop firing, and projectiles in the air do not harm the player.</summary>
sealed class Truce : BattleRules
{
    public override bool AtWar => false;

    public override bool Counts(in Strike strike) => strike.Shooter is null || strike.Victim.unitType != UnitType.PlayerPlane;
}
