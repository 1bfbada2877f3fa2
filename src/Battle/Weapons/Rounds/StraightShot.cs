namespace Saltwing.Battle;

/// <summary>Base of rounds, rockets and shells, which fly straight until they hit something or their time is over.</summary>
public abstract class StraightShot : Component
{
    /// <summary>Longest flight in seconds of another player's shots, whatever that player's machine says. Without a limit they could fill the sky on
    /// all other machines.</summary>
    const float LongestCopy = 5f;

    float speed, remainingTime;
    bool moving;
    SceneObject attacker = null!;

    /// <summary>Collider of the shot. It is wide for enemies, because players cannot aim so exactly. Ground, water, friends and units that wait for
    /// their turn stop the shot only if they are directly in its way.</summary>
    public Collider myCollider
    {
        get;
        init
        {
            field = value;
            value.WideFor = IsMeant;
        }
    } = null!;

    /// <summary>Number of the stronghold weapon that has fired the shot; 0 for shots of planes.</summary>
    public int armoryId { get; set; }

    protected float damage { get; private set; }

    protected UnitBehaviour shooter { get; private set; } = null!;

    protected string attackerName { get; private set; } = "";

    protected string attackerTag { get; private set; } = "";

    protected void Load(UnitBehaviour shooter, float speed, float seconds, float size, float damage)
    {
        (this.shooter, attacker, this.speed, this.damage) = (shooter, shooter.Object, speed, damage);
        remainingTime = shooter.FlownHere || seconds < LongestCopy ? seconds : LongestCopy;
        (attackerName, attackerTag) = (attacker.Name, attacker.Tag);
        myCollider.Size = new Vector3(size);
        armoryId = 0;
    }

    public void Move() => moving = true;

    public void EndMove()
    {
        if (!moving)
            return;
        moving = false;
        Ended();
        ObjectPool.Return(Object);
    }

    /// <summary>Called when the shot has hit scenery, or a hostile object that is not a unit.</summary>
    protected abstract void HitThing(SceneObject thing, Vector3 here);

    protected abstract void HitUnit(UnitWrap unit, Vector3 here);

    /// <summary>Called when the copy of another player's shot has hit a stronghold. Planes are in a different place on the shooter's machine, but
    /// strongholds are not.</summary>
    protected virtual void HitWall(Vector3 here) { }

    /// <summary>Whether the shot passes through a friendly object.</summary>
    protected virtual bool Passes(SceneObject other) => false;

    /// <summary>Called when the shot has hit nothing.</summary>
    protected virtual void TimeOut() { }

    protected virtual void Ended() { }

    protected override void OnUpdate()
    {
        if (!moving)
            return;
        if (remainingTime <= 0f)
        {
            TimeOut();
            EndMove();
            return;
        }
        Object.Position += Object.Forward * (speed * Clock.Delta);
        remainingTime -= Clock.Delta;
    }

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (!moving || other.Root == attacker.Root || other.Layer is FightConst.LAYER_17 or FightConst.LAYER_18 or FightConst.LAYER_25
            || Passes(other))
            return;
        Object.Position = contact.OwnPosition;
        Hit(PartAhead(other));
        EndMove();
    }

    bool IsMeant(SceneObject other) => Utils.IsHostile(attackerTag, other) && UnitWrap.IsMeant(other);

    /// <summary>The part of a unit that the shot flies at directly. A shot is wider than the guns of a ship, so it may touch another part first.</summary>
    SceneObject PartAhead(SceneObject touched)
    {
        if (!IsMeant(touched) || !World.Collision.Ray(Object.Position, Object.Forward, speed * remainingTime, Layers.CannonAim, out Hit ahead, attacker)
            || ahead.Object.Root != touched.Root || !IsMeant(ahead.Object))
            return touched;
        Object.Position = ahead.Point;
        return ahead.Object;
    }

    void Hit(SceneObject other)
    {
        bool stands = other.Layer is FightConst.LAYER_WATER or FightConst.LAYER_TERRAIN or FightConst.LAYER_16 or FightConst.LAYER_23
            || UnitWrap.IsWaiting(other);
        if (!stands && !Utils.IsHostile(attackerTag, other))
            return;
        if (stands || (other.Get<UnitWrap>() ?? other.Root.Get<UnitWrap>()) is not { unitAction: not null } unit)
            HitThing(other, Object.Position);
        else if (shooter.FlownHere)
            HitUnit(unit, Object.Position);
        else if (unit.unitAction.specificType == UnitSpecificType.StrongholdPvp)
            HitWall(Object.Position);
    }

    /// <summary>Applies the damage of a hit.</summary>
    /// <returns>whether the hit did damage; armour may prevent it, and in a battle between players the server decides</returns>
    protected bool Strike(UnitWrap unit, DamageSource source, bool report)
    {
        if (!BattleRules.Now.Counts(new(shooter, unit.unitAction, source, this)))
            return false;
        UnitAttribute victim = unit.unitAction.unitProperty;
        float before = victim.Hp + victim.Shield;
        unit.Damage(attackerName, damage, source, report);
        return victim.Hp + victim.Shield < before;
    }
}
