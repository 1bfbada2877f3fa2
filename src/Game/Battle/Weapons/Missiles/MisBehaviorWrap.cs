/*
 * Carries one pooled missile through launch, flight and return. CreateMissileBase stores the
 * launch data, attaches a trail and starts the flight object, which OnUpdate then steps with the
 * frame time. Jamming, vanishing targets and flares change the target here and in the flight
 * object together. EndMoveForward takes the missile off the lists and gives it back to the pool,
 * so fields must be ready for another launch.
 */
namespace Saltwing.Game;

/// <summary>A missile out of the pool. Each launch begins a new flight, which it steps; it goes back to the pool when
/// that has ended.</summary>
public sealed class MisBehaviorWrap : Component
{
    const float TrailDelay = 0.2f, HiddenSeconds = 5f;

    bool visible = true;
    float hiddenLeft = HiddenSeconds;
    Camps camp;

    /// <summary>The exhaust.</summary>
    public ParticleSystem? fire { get; set; }

    public SceneObject misObj { get; set; } = null!;
    public Collider boxCollider { get; set; } = null!;
    public int fireId { get; private set; }
    public int missileId { get; private set; }
    public bool isLocal { get; private set; }
    public bool isMyPlayerMis { get; private set; }
    public bool isAI { get; private set; }

    /// <summary>A flare has drawn the missile away.</summary>
    public bool traceFlameMissile { get; private set; }

    public SceneObject? target { get; private set; }
    public SceneObject? damageTransform { get; private set; }
    public MisBehaviour missileBase { get; private set; } = null!;
    public MissileRadarItem? missileRadar { get; set; }

    /// <summary>The trail, as long as it hangs on the missile.</summary>
    public SceneObject? chunk { get; private set; }

    public void CreateMissileBase(int fireId, SceneObject? target, SceneObject? shooter, bool isMyPlayerMis, MisAttribute attr,
        Camps camp, int missileId, float launchSpeed, bool isLocal, bool isAI)
    {
        (this.fireId, this.target, damageTransform, this.isMyPlayerMis) = (fireId, target, shooter, isMyPlayerMis);
        (this.camp, this.missileId, this.isLocal, this.isAI) = (camp, missileId, isLocal, isAI);
        traceFlameMissile = false;
        // Made at the first launch only and kept for later ones; InitMissile starts it afresh with
        // the new data.
        missileBase ??= new MisPveBehavior(this);
        AttachTrail(attr.damageType);
        misObj.Active = true;
        missileBase.InitMissile(target, shooter, isMyPlayerMis, attr, camp, isAI, launchSpeed);
        // A missile launched without a target does not enter the list of its camp.
        if (target is not null)
            FightMgr.Inst?.MissilesOf(camp).Add(this);
        Announce(target, shooter);
    }

    /// <summary>
    /// Hiding also switches off the collider and restarts the countdown of 5 seconds, even if the
    /// missile was hidden already.
    /// </summary>
    public void MissileVisible(bool on)
    {
        visible = on;
        if (fire is not null)
            fire.Emitting = on;
        boxCollider.Enabled = on;
        if (!on)
            hiddenLeft = HiddenSeconds;
    }

    public void SetTargetNull()
    {
        DropRadarItem();
        // Must come before the target is cleared, since the player is told of a miss only if there
        // still was a target to miss.
        if (target.Exists() && isMyPlayerMis)
            Messenger.BroadcastEvent(Constant.HitInfoUpdate, HitPage.Missed);
        target = null;
        missileBase.LoseTarget();
    }

    /// <summary>A flare calls: the missile turns to it at once.</summary>
    public void SetTargetToFlameMissile(SceneObject flare)
    {
        // The radar item belongs to the old target, so it goes before the flare takes that place.
        // No miss is reported here.
        DropRadarItem();
        target = flare;
        traceFlameMissile = true;
        missileBase.ChaseDecoy(flare);
    }

    public void EndMoveForward(bool detachTrail)
    {
        DropRadarItem();
        // A detached trail leaves the missile and removes itself later, so that it does not vanish
        // with the missile. Forgetting it makes the next launch fetch another. Without detaching,
        // it stays attached and AttachTrail starts it again.
        if (chunk is not null && detachTrail)
        {
            chunk.SetParent(null);
            chunk.Get<MisTailing>()!.DelayDestroy();
            chunk = null;
        }
        FightMgr.Inst?.MissilesOf(camp).Remove(this);
        ObjectPoolMgr.inst.Unspawn(FightConst.POOL_MISSILE, Object);
    }

    protected override void OnCreated()
    {
        this.Listen<SceneObject>(Constant.MSG_MissileJamming, jammed =>
        {
            // The listeners stay while the missile lies in the pool, so a flight that is not
            // active must ignore the message.
            if (missileBase is { active: true } flight && flight.target == jammed)
                SetTargetNull();
        });
        this.Listen<SceneObject>(Constant.MSG_InvisileMisLoseTarget, hidden =>
        {
            // Missiles of the AntiInvisible type keep a target that hides.
            if (missileBase is { active: true } flight && flight.target == hidden && flight.attribute.damageType != MisDamageType.AntiInvisible)
                SetTargetNull();
        });
    }

    /// <summary>With each picture, as its target moves: in steps of its own it would stutter, and misjudge the target.</summary>
    protected override void OnUpdate()
    {
        float dt = Clock.Delta;
        if (TimeEx.IsPaused || dt <= 0f || missileBase is not { active: true })
            return;
        if (visible)
        {
            missileBase.UpdateFlight(dt);
            return;
        }
        // A hidden missile is not stepped, so it stops moving by itself. The countdown runs only
        // outside of pauses, and ends the flight when it drops below zero.
        hiddenLeft -= dt;
        if (hiddenLeft < 0f)
            missileBase.StopMissile(true);
    }

    /// <summary>
    /// A contact may arrive before the first launch, when there is no flight object yet.
    /// </summary>
    protected override void OnContactEnter(in Contact contact) => missileBase?.HandleTrigger(contact);

    void AttachTrail(MisDamageType type)
    {
        if (chunk is null)
        {
            chunk = ObjectPoolMgr.inst.Pools[MisTailing.PoolOf(type)].Spawn(Object.Position, Quaternion.Identity);
            chunk.GetOrAdd<MisTailing>().damageType = type;
            chunk.SetParent(Object);
            chunk.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        }
        chunk.Get<MisTailing>()!.PlayAfter(TrailDelay);
    }

    /// <summary>
    /// Only missiles aimed at the player or fired by the player are announced to the radar. The
    /// target is tested first, so a missile at the player counts as Enemy whoever fired it.
    /// </summary>
    void Announce(SceneObject? target, SceneObject? shooter)
    {
        SceneObject? player = FightUnitsInfo.inst.Player;
        if (!player.Exists())
            return;
        if (target == player)
            Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, this, PlayerType.Enemy);
        else if (shooter == player)
            Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, this, PlayerType.Friend);
    }

    /// <summary>
    /// May be called repeatedly in one flight, for instance on losing the target and again at the
    /// end: the second call finds null and does nothing.
    /// </summary>
    void DropRadarItem()
    {
        missileRadar?.Untarget();
        missileRadar = null;
    }
}
