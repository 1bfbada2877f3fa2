/*
 * Flies a heavy gun's shell from the muzzle to a hit or to the end of its range. Init copies the
 * values of the gun and the attacker, then MoveForward starts the flight; Init must come first,
 * because MoveForward applies the size that it stored. OnUpdate moves the shell and bursts it in
 * the air when its time is over, while OnContactEnter handles hits. Both finish through
 * EndMoveForward, which returns the shell to the pool.
 */
namespace Saltwing.Battle;

/// <summary>How a heavy gun fires.</summary>
public sealed class ArtilleryShellProperty : NetSerBase
{
    public float baseDamage;

    /// <summary>Where the shell bursts by itself.</summary>
    public float distance;
    public float colliderSize;
    public float speed;

    public ArtilleryShellProperty() { }

    public ArtilleryShellProperty(string text) : base(text) { }

    public float damageAddPercent { get; set; }
}

/// <summary>A shell out of the pool: bursts where it hits or in the air at its end.</summary>
public sealed class ArtilleryShellMove : Component
{
    const float BurstSpread = 10f;

    float speed, damage, size, remaining, elapsed;
    bool isLocal, moving;
    SceneObject? attacker;
    string attackerName = "", attackerTag = "";

    public Collider myCollider { get; init; } = null!;

    /// <summary>Seconds since it left the barrel.</summary>
    public float Age => elapsed;

    public void Init(SceneObject attacker, ArtilleryShellProperty shell, bool isLocal)
    {
        (this.attacker, this.isLocal) = (attacker, isLocal);
        (attackerName, attackerTag) = (attacker.Name, attacker.Tag);
        (speed, size) = (shell.speed, shell.colliderSize);
        // Fixed at this moment, so later changes of the percentage do not reach a shell in flight.
        // A base of 100 with 0.2 added gives 120.
        damage = shell.baseDamage * (1f + shell.damageAddPercent);
        // The range becomes a flight time: 3000 at a speed of 600 lasts 5 seconds.
        remaining = shell.distance / shell.speed;
    }

    public void MoveForward()
    {
        myCollider.Size = new Vector3(size);
        elapsed = 0f;
        moving = true;
    }

    public void EndMoveForward()
    {
        moving = false;
        ObjectPoolMgr.inst.Unspawn(FightConst.POOL_ARTILLERY_SHELL, Object);
    }

    protected override void OnUpdate()
    {
        if (!moving)
            return;
        if (remaining <= 0f)
        {
            // The position is read before EndMoveForward gives the object back to the pool.
            Vector3 here = Object.Position + World.Chance.InSphere() * BurstSpread;
            EndMoveForward();
            BurstMgr.inst.ArtilleryShellToSkyExplosion(here);
            return;
        }
        Object.Position += Object.Forward * (speed * Clock.Delta);
        remaining -= Clock.Delta;
        elapsed += Clock.Delta;
    }

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        // A shell that is not local ignores all contacts, so it does no damage and flies on until
        // its time is over.
        if (!moving || !isLocal || other.Root == attacker?.Root || other.Layer == FightConst.LAYER_17)
            return;
        UnitWrap? unit = other.GetAbove<UnitWrap>();
        if (other.Tag == attackerTag && unit is { unitAction.specificType: UnitSpecificType.RadarUnit or UnitSpecificType.LockedTank })
            return;
        // Hit places its explosions at the shell's position, so the shell is first moved to the
        // point of contact.
        Object.Position = contact.OwnPosition;
        Hit(other, unit);
        // Runs whatever Hit decided: a shell that meets a friendly unit other than those above
        // vanishes without explosion or damage.
        EndMoveForward();
    }

    void Hit(SceneObject other, UnitWrap? unit)
    {
        BurstMgr bursts = BurstMgr.inst;
        Vector3 here = Object.Position;
        switch (other.Layer)
        {
            case FightConst.LAYER_WATER:
                bursts.ArtilleryShellToWaterExplosion(here with { Y = other.Position.Y + 1f });
                return;
            case FightConst.LAYER_TERRAIN:
                bursts.ArtilleryShellToTerrainExplosion(here);
                return;
        }
        // A hostile tag on either the touched part or its root is enough.
        if (unit is null || !(Utils.IsHostile(attackerTag, other.Tag) || Utils.IsHostile(attackerTag, other.Root.Tag)))
            return;
        bool player = unit.unitAction.unitType == UnitType.PlayerPlane;
        unit.Damage(attackerName, damage, DamageSource.Cannon, false);
        bursts.ArtilleryShellExplosion(here, Object.Rotation);
        if (player)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
    }
}
