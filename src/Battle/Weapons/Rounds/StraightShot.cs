namespace Saltwing.Battle;

/// <summary>Flies straight until its time is over or it touches something: rounds, rockets and shells.</summary>
public abstract class StraightShot : Component
{
    /// <summary>Seconds that another player's shots fly at most, whatever his machine says of them: else they would fill the sky of all others.</summary>
    const float LongestCopy = 5f;

    float speed, remainingTime;
    bool moving;
    SceneObject attacker = null!;

    /// <summary>Wide for enemies, because players cannot aim so exactly. Ground, water, friends and units that wait for their turn do not stop
    /// it beside its way.</summary>
    public Collider myCollider
    {
        get;
        init
        {
            field = value;
            value.WideFor = IsMeant;
        }
    } = null!;

    /// <summary>The weapon of a stronghold that fired it; 0 for a plane's.</summary>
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

    /// <summary>Touched what stands there, or a thing of the enemy that is no unit.</summary>
    protected abstract void HitThing(SceneObject thing, Vector3 here);

    protected abstract void HitUnit(UnitWrap unit, Vector3 here);

    /// <summary>The copy of another player's shot has met a stronghold. Planes fly elsewhere on his machine; strongholds stand where they do
    /// here.</summary>
    protected virtual void HitWall(Vector3 here) { }

    /// <summary>Friends that it flies past.</summary>
    protected virtual bool Passes(SceneObject other) => false;

    /// <summary>Nothing was in its way.</summary>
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

    /// <summary>A shot is wider than the guns of a ship: the part that it flies right at is hit, and not the first one beside it.</summary>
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
        bool stands = other.Layer is FightConst.LAYER_WATER or FightConst.LAYER_TERRAIN or FightConst.LAYER_16 or FightConst.LAYER_23;
        if (!stands && !Utils.IsHostile(attackerTag, other))
            return;
        if (stands || (other.Get<UnitWrap>() ?? other.Root.Get<UnitWrap>()) is not { unitAction: not null } unit)
            HitThing(other, Object.Position);
        else if (shooter.FlownHere)
            HitUnit(unit, Object.Position);
        else if (unit.unitAction.specificType == UnitSpecificType.StrongholdPvp)
            HitWall(Object.Position);
    }

    /// <summary>The damage of a hit.</summary>
    /// <returns>whether it did any: armour may hold, and among people the server decides</returns>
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
