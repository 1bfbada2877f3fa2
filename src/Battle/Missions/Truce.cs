namespace Saltwing.Battle;

/// <summary>The last goal has fallen: the computer fires no more, and what is still in the air does the player no harm.</summary>
sealed class Truce : BattleRules
{
    public override bool AtWar => false;

    public override bool Counts(in Strike strike) => strike.Shooter is null || strike.Victim.unitType != UnitType.PlayerPlane;
}
