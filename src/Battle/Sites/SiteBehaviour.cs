namespace Saltwing.Battle;

/// <summary>Base of the units without a pilot: guns, radars, buildings and ships. Their table row gives them HP and weapons. Step is called in each
/// frame while the unit is alive and active.</summary>
public abstract class SiteBehaviour : PlaneBehaviour
{
    /// <summary>Place of an explosion, relative to the foot of the unit.</summary>
    protected static readonly Vector3 Middle = new(0f, 25f, 0f);

    /// <summary>Seconds for which the wrecks of some units remain.</summary>
    protected const float WreckSeconds = 3f;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        unitProperty = new UnitAttribute();
        missilePropertyToAir = new MisAttribute();
        cannonProperty = new CannAttribute();
        base.Init(camp, unitType, specificType, configId, userId);
    }

    /// <summary>Units that are parts of this one, such as turrets and weak points.</summary>
    public List<UnitWrap> childUnits { get; } = [];

    /// <summary>True if only the weak points can be damaged by weapons.</summary>
    public bool isArmoured { get; private set; }

    /// <summary>Most sites have no name. Missions name those that are mentioned in the dialogue.</summary>
    public override string GetMarkerName() => unitAlias;

    public override float Speed() => 0f;

    public override void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        if (!isArmoured || source is DamageSource.Unknown or DamageSource.Clear)
            base.Damage(attacker, amount, source, fromPlayer);
    }

    public override void Cannon() { }

    public override void Missile() { }

    public virtual void Step() { }

    /// <summary>Makes everything except the weak points invulnerable. The hull can no longer be touched, so that pilots who attack the weak points
    /// from close by do not crash into it.</summary>
    protected void Armour()
    {
        isArmoured = true;
        unitManager.targetManager!.CanBeAttacked = false;
        Object.FindDeep(SiteBody.Hull)!.Active = false;
    }

    public override void MyDestroy()
    {
        unitProperty.Hp = 0f;
        // guns and weak points are destroyed as units, with all their events, before the unit that carries them is removed
        foreach (UnitWrap part in childUnits.ToArray())
        {
            if (part.Exists())
                part.Damage("", part.unitAction.unitProperty.MaxHp + part.unitAction.unitProperty.Shield, DamageSource.Unknown, fromPlayer: false);
        }
        childUnits.Clear();
        base.MyDestroy();
        DestroySelf();
    }

    public override void SetIsParalysis(bool on)
    {
        base.SetIsParalysis(on);
        foreach (UnitWrap part in childUnits)
        {
            if (part.Exists())
                part.unitAction.SetIsParalysis(on);
        }
    }

    /// <summary>Seconds for which the unit is still visible in its explosion.</summary>
    protected virtual float StandsFor => 0f;

    /// <summary>Removes the unit after all listeners have been told.</summary>
    protected virtual void DestroySelf()
    {
        BurstMgr.Instance.M_TerrainExplosion(Object.Position + Middle);
        Object.Destroy(StandsFor);
    }

    /// <summary>Explodes with the given sound. The object is removed a little later.</summary>
    protected void BlowUp(string sound)
    {
        BurstMgr.Instance.M_E_Long(Object.Position);
        Messenger.Tell(new Heard(sound, Object.Position));
        Object.Destroy(WreckSeconds);
    }

    protected void AddPart(UnitWrap part, SceneObject? on = null)
    {
        part.Object.SetParent(on ?? Object);
        part.unitAction.parentAction = this;
        childUnits.Add(part);
    }

    /// <summary>All nodes of a name that is followed by 1, 2 and so on.</summary>
    protected SceneObject[] Numbered(string name)
    {
        var found = new List<SceneObject>();
        while (Object.FindDeep($"{name}{found.Count + 1}") is { } part)
            found.Add(part);
        return [.. found];
    }

    protected void SetHp(float hp)
    {
        unitProperty.MaxHp = hp;
        unitProperty.Hp = hp;
    }
}

/// <summary>Passes the creation order to a site, then runs its steps.</summary>
public sealed class UnitControl : Component, IUnitControl
{
    SiteBehaviour? site;

    public Vector3 modelOffset { get; init; }

    public void Init(UnitCreateInfo order)
    {
        site = Get<SiteBehaviour>();
        if (site is null)
            return;
        site.isAttactPlayer = order.isAttackPlayer;
        site.SetGrade(order.grade);
    }

    protected override void OnAim()
    {
        if (site is { isParalysis: false, unitProperty.Hp: > 0f } && FightMgr.Inst is not { StandsStill: true } && !Clock.IsPaused
            && BattleRules.Now.AtWar)
            site.Step();
    }
}
