/*
 * Flies a pooled drone through the stages Resting, Loading, Searching and Tracking, which OnAim
 * advances with the countdown in left. Init must run before SetPveLoading or SetPvpLoading,
 * because they use the table row and the collider it stores. A drone that is not commanded picks
 * its prey with FindTarget, while a commanded one waits for SetPvpTrack. Contact or expired time
 * leads to Burst, which may deal damage and then calls MyDestroy to show the effect and return the
 * object to the pool.
 */
namespace Saltwing.Battle;

/// <summary>A drone launched by a plane. It gets ready, looks for an enemy in the air, flies at it and explodes. The explosion damages and slows all
/// enemies nearby.</summary>
public sealed class SpecialUAVInterceptAction : UnitBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIPlane, UnitSpecificType.SpecialUAVIntercept) { Factory = new SpecialUAVFactory() };

    enum Stage { Resting, Loading, Searching, Tracking }

    Configs.SpecialUAVAttrData row = null!;
    UnitBehaviour? owner;
    UnitWrap? prey;
    LeadCourse course;
    Collider body = null!;
    Stage stage;
    /// <summary>
    /// Seconds left in the current stage. Each new stage sets it afresh, so unused time is not
    /// carried over.
    /// </summary>
    float left;
    bool hitWater;

    /// <summary>True in a battle between players, where the room chooses the target.</summary>
    bool commanded;

    public bool canHit => stage is Stage.Searching or Stage.Tracking;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        row = SpecialUAVMgr.Instance.GetById(configId)!;
        // An existing unitProperty is kept, so HP and speed must be overwritten each time the
        // drone is initialised.
        unitProperty ??= new UnitAttribute();
        (unitProperty.MaxHp, unitProperty.Hp, unitProperty.CurSpeed) = (row.unitHp, row.unitHp, row.flySpeed);
        SpeedReducePerResume();
        base.Init(camp, unitType, specificType, configId, userId);
        body = Get<Collider>()!;
        ArmorFresh();
    }

    public void SetPveLoading(PlaneBehaviour from)
    {
        SetAttackerTrans(from);
        (commanded, left) = (false, row.loadTime);
    }

    /// <summary>Starts the drone in a battle between players, where the server sets its HP and its loading time.</summary>
    public void SetPvpLoading(PlaneBehaviour from, float hp, float maxHp, float loadingTime)
    {
        SetAttackerTrans(from);
        (commanded, left, FlownHere) = (true, loadingTime, from.FlownHere);
        unitProperty.MaxHp = maxHp;
        unitProperty.Hp = hp;
        // Init made this call with the HP of the table. It is repeated because both HP values have
        // just changed.
        ArmorFresh();
    }

    /// <summary>Starts the loading phase, in which the drone stays in place and can neither hit nor be hit.</summary>
    void SetAttackerTrans(PlaneBehaviour from)
    {
        (owner, hitWater) = (from, false);
        // Without a collider the loading drone touches nothing. OnAim enables it when loading
        // ends, SetPvpTrack when a target is ordered.
        body.Enabled = false;
        stage = Stage.Loading;
    }

    public void SetPvpTrack(UnitWrap target, float speed)
    {
        Track(target);
        unitProperty.CurSpeed = speed;
        // The order can arrive during Loading, and then OnAim never reaches the step that enables
        // the collider.
        body.Enabled = true;
    }

    /// <summary>Explodes where the drone exploded on its owner's machine, because this copy may have flown a little apart.</summary>
    public void BurstAt(Vector3 place, bool inWater)
    {
        (Object.Position, hitWater) = (place, inWater);
        // Burst is bypassed because it would ignore a commanded copy that is not flown here, and
        // could deal damage.
        MyDestroy();
    }

    public override float Speed() => unitProperty.CurSpeed;

    public override string GetMarkerName() => unitAlias;

    public override void MyDestroy()
    {
        // Stops a second call from returning the object to the pool twice. The stage changes
        // before the base call, so a nested call ends here too.
        if (stage == Stage.Resting)
            return;
        (stage, prey) = (Stage.Resting, null);
        base.MyDestroy();
        if (hitWater)
            BurstMgr.Instance.M_WaterExplosion(Object.Position);
        else if (commanded)
            BurstMgr.Instance.M_E_Long(Object.Position);
        else
            BurstMgr.Instance.BigExplosion(Object.Position);
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_SPECIAL_UAV, Object);
    }

    protected override void OnAim()
    {
        // Returning before the countdown also freezes the time of the stage.
        if (stage == Stage.Resting || FightMgr.Inst is { StandsStill: true })
            return;
        left -= Clock.Delta;
        if (stage == Stage.Tracking)
        {
            TrackStep();
            return;
        }
        if (stage == Stage.Loading)
        {
            // With loadTime 1 and frames of 0.25 s, the fourth frame ends loading. The search
            // itself starts one frame later.
            if (left > 0f)
                return;
            (stage, left) = (Stage.Searching, row.seekTime);
            body.Enabled = true;
        }
        else if (left <= 0f)
        {
            // Expiry is tested before the search, so a target that appears in the last frame is
            // not taken. A commanded copy stays in Searching, because Burst does nothing for it.
            Burst();
        }
        else if (!commanded && FindTarget() is { } found)
        {
            Track(found);
        }
    }

    protected override void OnContactEnter(in Contact contact)
    {
        if (!canHit)
            return;
        SceneObject other = contact.Other.Object;
        UnitWrap? unit = other.GetAbove<UnitWrap>();
        bool scenery = other.Layer is FightConst.LAYER_TERRAIN or FightConst.LAYER_WATER or FightConst.LAYER_16 or FightConst.LAYER_21;
        if (!scenery && !Utils.IsHostile((unit?.Object ?? other.Root).Tag, Object.Tag))
            return;
        // Must be set before Burst, which reads it to withhold damage, and MyDestroy, which reads
        // it to choose the effect.
        hitWater = other.Layer == FightConst.LAYER_WATER;
        Burst();
    }

    static bool Lives([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] UnitWrap? unit) => unit.Exists() && unit.Object.IsThere() && !unit.IsDied;

    /// <summary>Whether the drone can attack a unit. Drones do not attack each other.</summary>
    static bool IsPrey(UnitWrap unit) => unit is { Kind.IsPlane: true, unitAction: not SpecialUAVInterceptAction };

    /// <summary>
    /// Takes the nearest prey at any distance, or null if there is none. Squared distances suffice
    /// for comparing: 200 and 300 metres give 40000 and 90000, so the first wins.
    /// </summary>
    UnitWrap? FindTarget()
    {
        UnitWrap? nearest = null;
        float least = float.PositiveInfinity;
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        for (int i = enemies.Count - 1; i >= 0; i--)
        {
            float distance = Vector3.DistanceSquared(enemies[i].Object.Position, Object.Position);
            if (IsPrey(enemies[i]) && UnitWrap.IsMeant(enemies[i].Object) && distance < least)
                (nearest, least) = (enemies[i], distance);
        }
        return nearest;
    }

    void Track(UnitWrap target)
    {
        (stage, left, prey) = (Stage.Tracking, row.trackTime, target);
        course.Begin(target.Object);
    }

    void TrackStep()
    {
        // If the prey is lost, the drone does not search again. It keeps its last heading until it
        // touches something or its time runs out.
        if (Lives(prey))
        {
            Vector3 way = course.Way(Object.Position, Speed(), row.flySpeed, Clock.Delta);
            if (way != Vector3.Zero)
                Object.Rotation = Space.Look(way, Object.Up);
        }
        Object.Position += Object.Forward * (Speed() * Clock.Delta);
        if (left <= 0f)
            Burst();
    }

    void Burst()
    {
        // a copy flies a little apart and may touch what the original misses, so it flies on until the server ends it
        if (commanded && !FlownHere)
            return;
        // Damage comes before MyDestroy, which gives the object back to the pool. A burst in water
        // harms nobody.
        if (BattleRules.Now.Bursts(this, hitWater) && !hitWater)
            CalcDamage();
        MyDestroy();
    }

    void CalcDamage()
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        for (int i = enemies.Count - 1; i >= 0; i--)
        {
            // Damage may shorten the list during the loop. If a hit at index 3 leaves two entries,
            // index 2 is skipped here instead of failing. A unit exactly at blastRadius is still
            // hit, with full damage.
            if (i >= enemies.Count || enemies[i] is var unit && (!IsPrey(unit) || Vector3.Distance(unit.Object.Position, Object.Position) > row.blastRadius))
                continue;
            unit.Damage(owner.Exists() ? owner.Object.Name : "", row.blastDamage, DamageSource.SpecialUAV, fromPlayer: false);
            Configs.BuffDataData slow = BuffDataMgr.Instance.GetBuffData(row.buffId);
            // Only survivors are slowed. The invariant culture reads "1.5" alike under every
            // system language, and text that is no number throws.
            if (slow.type == nameof(BuffType.SpeedReducePer) && !unit.IsDied)
                unit.unitAction.SpeedReducePer(slow.value, float.Parse(slow.param, CultureInfo.InvariantCulture));
        }
    }
}

/// <summary>Creates drones out of their pool.</summary>
public sealed class SpecialUAVFactory : UnitFactory
{
    public override SceneObject? CreateUnit(UnitCreateInfo order)
    {
        if (order.code is not { } code || SpecialUAVMgr.Instance.GetById(code) is null)
        {
            Log.Error($"there is no drone {order.code}");
            return null;
        }
        return ObjectPoolMgr.Instance.Pools[FightConst.POOL_SPECIAL_UAV].Spawn(order.position, order.rotation);
    }

    public override void SetupUnit(SceneObject unit, UnitCreateInfo order)
    {
        UnitWrap wrap = unit.Get<UnitWrap>()!;
        UnitsCreator.RegisterInCamp(unit, order.camp, wrap);
        // The lookup cannot be null for an order that passed CreateUnit, which rejects codes
        // without a table row.
        wrap.Init(UnitType.AIPlane, order.specificType, order.camp, order.code!, SpecialUAVMgr.Instance.GetById(order.code!)!.name, UnitsCreator.LocalUser,
            order.misTgtType, PlaneType.Fighter);
    }
}
