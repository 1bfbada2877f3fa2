namespace Saltwing.Battle;

/// <summary>A unit without a pilot: guns, radars, buildings, ships. Its table row gives it HP and arms; while it is
/// alive and awake it gets a step each frame.</summary>
public abstract class SiteBehaviour : PlaneBehaviour
{
    /// <summary>Where the middle of an explosion belongs, above the foot.</summary>
    protected static readonly Vector3 Middle = new(0f, 25f, 0f);

    /// <summary>What is left of some stays for a moment.</summary>
    protected const float WreckSeconds = 3f;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        unitProperty = new UnitAttribute();
        missilePropertyToAir = new MisAttribute();
        cannonProperty = new CannAttribute();
        base.Init(camp, unitType, specificType, configId, userId);
    }

    /// <summary>Units that are a part of this one: turrets, weak points.</summary>
    public List<UnitWrap> childUnits { get; } = [];

    /// <summary>Only its weak points can be hurt; arms do nothing to the rest.</summary>
    public bool isArmoured { get; private set; }

    /// <summary>Most have none; missions name those that people talk about.</summary>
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

    /// <summary>From now on pilots work on the weak points from close by. The rest has no body any more: who comes too near keeps his plane.</summary>
    protected void Armour()
    {
        isArmoured = true;
        unitManager.targetManager!.CanBeAttacked = false;
        Object.FindDeep(SiteBody.Hull)!.Active = false;
    }

    public override void MyDestroy()
    {
        unitProperty.Hp = 0f;
        // its guns and weak points die as units, with all that is told of them, before what they stand on goes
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

    /// <summary>Seconds that it still stands in its explosion.</summary>
    protected virtual float StandsFor => 0f;

    /// <summary>The end, once all listeners have heard of it.</summary>
    protected virtual void DestroySelf()
    {
        BurstMgr.Instance.M_TerrainExplosion(Object.Position + Middle);
        Object.Destroy(StandsFor);
    }

    /// <summary>A dull blow, with a sound of its own kind; the object goes a little later.</summary>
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

    /// <summary>Its nodes of one name, which end on 1, 2 and so on.</summary>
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

/// <summary>Hands a site its orders, then steps it.</summary>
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

    protected override void OnUpdate()
    {
        if (site is { isParalysis: false, unitProperty.Hp: > 0f } && FightMgr.Inst is not { StandsStill: true } && !Clock.IsPaused
            && BattleRules.Now.AtWar)
            site.Step();
    }
}
