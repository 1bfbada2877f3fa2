namespace Saltwing.Battle;

/// <summary>A contact between a unit and a weapon, another unit or the ground.</summary>
/// <param name="Shooter">owner of the weapon, or the other unit; null for the ground</param>
/// <param name="Weapon">the missile, round or rocket; null when units collide</param>
public readonly record struct Strike(UnitBehaviour? Shooter, UnitBehaviour Victim, DamageSource Source, Component? Weapon = null);

/// <summary>Decides what happens in a battle. With a single player, every hit counts at once. In a battle between players the server decides: hits
/// are reported, and the result comes back through the same Damage and MyDestroy. The few classes that have to know whether there are other players ask
/// <see cref="AmongPeople"/>.</summary>
public class BattleRules
{
    /// <summary>The rules of the current battle. It may set its own, and the usual ones return at its end.</summary>
    public static BattleRules Now
    {
        get => TheOne<BattleRules>.Now ??= new();
        set => TheOne<BattleRules>.Now = value;
    }

    /// <summary>Whether the damage is done now. If not, a missile flies on until the server has decided the hit.</summary>
    public virtual bool Counts(in Strike strike) => true;

    /// <summary>Whether AI units fight.</summary>
    public virtual bool AtWar => true;

    /// <summary>Damage that is left after the plane's own damage reduction.</summary>
    public virtual float Taken(PlaneAttribute plane, float amount, DamageSource source) => plane.ReduceDamage(amount, source);

    /// <summary>Called when a unit has no HP left. Returns false if it flies on until the server has it destroyed.</summary>
    public virtual bool Falls(UnitBehaviour unit) => true;

    /// <summary>True in a battle between players, where planes use the chips that are meant for it, and the server decides where chain missiles fly on
    /// and area missiles explode.</summary>
    public virtual bool AmongPeople => false;

    /// <summary>Called when a gun has fired a round.</summary>
    public virtual void Fired(UnitBehaviour plane) { }

    /// <summary>Called when a plane is to be hidden or shown. Returns false if that has to wait for the server.</summary>
    public virtual bool Hides(UnitBehaviour plane, bool on) => true;

    /// <summary>Called when a drone or an area missile has exploded. Returns false if the server decides the damage.</summary>
    public virtual bool Bursts(Component weapon, bool inWater) => true;

    /// <summary>Called when a plane launches a drone. Returns false if the drone is created later, by the server.</summary>
    public virtual bool Drops(UnitBehaviour plane, string drone, Vector3 place) => true;

    /// <summary>Called when a missile has been launched.</summary>
    public virtual void Launched(Component missile) { }

    /// <summary>Called when a missile has lost its target. The missile still knows which one it was.</summary>
    public virtual void Lost(Component missile) { }
}
