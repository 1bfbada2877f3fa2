namespace Saltwing.Game;

/// <summary>A fighter that the computer flies: does what its pilot says, takes hits, and falls out of the sky.</summary>
public class AIPlaneBehaviour : PlaneBehaviour
{
    const float LaunchSpeed = 300f, LowestPitch = 0.5f;

    /// <summary>Share of planes that burst in the air instead of falling.</summary>
    const float BurstChance = 0.3f;

    float enginePitch;

    /// <summary>Off: the plane always falls the same way. Lessons want to show it.</summary>
    public bool deadBoomRand { get; set; } = true;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        // the records come first: whoever hears of the plane may ask for them
        unitProperty = NewRecord();
        missilePropertyToAir = new MisAttribute();
        cannonProperty = new CannAttribute();
        base.Init(camp, unitType, specificType, configId, userId);
        Dress();
    }

    public override string GetMarkerName() => unitAlias ?? "";

    public override float Speed() => unitProperty.CurSpeed;

    public override void Cannon()
    {
        FireBullet(Object);
        Messenger.BroadcastEvent(Constant.AICannonFire);
    }

    public override void Missile()
    {
        Launch();
        Messenger.BroadcastEvent(Constant.AIMissileFire);
    }

    protected void Launch() => MissileFire_Base(target, Object, LaunchSpeed);

    public override void MyDestroy()
    {
        base.MyDestroy();
        Leave();
    }

    protected virtual UnitAttribute NewRecord() => new();

    /// <summary>Puts on what moves and burns.</summary>
    protected virtual void Dress()
    {
        PlaneOutSideCtrl.AttachPointEffects(Object);
        PlaneLife.Give(Object);
    }

    /// <summary>The end, once everybody has heard of it. What a script clears away just vanishes.</summary>
    protected virtual void Leave()
    {
        if (LastDamage != DamageSource.Clear)
            Fall();
        Object.Destroy();
    }

    protected override void OnUpdate()
    {
        if (flyAudio is null || World.Sound.Listener is not { } ears)
            return;
        if (enginePitch == 0f)
            enginePitch = flyAudio.Pitch;
        float near = 1f - Vector3.DistanceSquared(ears.Object.Position, Object.Position) / (ASMgr.maxPlaneFlyDis * ASMgr.maxPlaneFlyDis);
        flyAudio.Pitch = enginePitch * Smooth.Clamp01(near) + LowestPitch;
    }

    void Fall()
    {
        if (deadBoomRand && World.Chance.Value <= BurstChance)
        {
            BurstMgr.inst.BigExplosion(Object.Position);
            return;
        }
        BurstMgr.inst.M_E_Long(Object.Position);
        ObjectPoolMgr.inst.Pools[FightConst.POOL_PLANE_WRECK].Spawn(Object.Position, Object.Rotation)
            .Get<OtherDropEffect>()?.Init(Object, unitProperty.CurSpeed, deadBoomRand);
    }
}
