namespace Saltwing.Battle;

/// <summary>A weapon, or another unit, has touched a unit.</summary>
/// <param name="Shooter">whose it is; none for the ground</param>
/// <param name="Weapon">the missile, round or rocket itself; none when units collide</param>
public readonly record struct Strike(UnitBehaviour? Shooter, UnitBehaviour Victim, DamageSource Source, Component? Weapon = null);

/// <summary>Who decides what happens in a battle. Alone, every touch counts at once. Among people the server decides: then these report, and its
/// word comes back through the same Damage and MyDestroy. Nothing else in a battle asks who else plays.</summary>
public class BattleRules
{
    /// <summary>One object a battle. A battle among people brings its own, and puts a new BattleRules back at its end.</summary>
    public static BattleRules Now
    {
        get => TheOne<BattleRules>.Now ??= new();
        set => TheOne<BattleRules>.Now = value;
    }

    /// <summary>Whether the damage is done now. False: a missile flies on, until the server says what became of it.</summary>
    public virtual bool Counts(in Strike strike) => true;

    /// <summary>Whether units of the computer fight.</summary>
    public virtual bool AtWar => true;

    /// <summary>What a plane's own coat leaves of a hit.</summary>
    public virtual float Taken(PlaneAttribute plane, float amount, DamageSource source) => plane.ReduceDamage(amount, source);

    /// <summary>A unit has no HP left. False: it flies on, until the server brings it down.</summary>
    public virtual bool Falls(UnitBehaviour unit) => true;

    /// <summary>A pilot among people fights with the chips that are meant for it.</summary>
    public virtual bool AmongPeople => false;

    /// <summary>A round has left a gun.</summary>
    public virtual void Fired(UnitBehaviour plane) { }

    /// <summary>A plane hides, or shows itself again. False: it does when the server says so.</summary>
    public virtual bool Hides(UnitBehaviour plane, bool on) => true;

    /// <summary>A drone has burst, or an area missile without striking a unit. False: the server decides the damage.</summary>
    public virtual bool Bursts(Component weapon, bool inWater) => true;

    /// <summary>A plane lets a drone go. False: it comes when the server says so.</summary>
    public virtual bool Drops(UnitBehaviour plane, string drone, Vector3 place) => true;

    /// <summary>A missile has left its rail and flies.</summary>
    public virtual void Launched(Component missile) { }

    /// <summary>A missile has lost whom it chased; it still knows him.</summary>
    public virtual void Lost(Component missile) { }
}
