namespace Saltwing.Battle;

/// <summary>Attributes of the shells of a heavy gun.</summary>
public sealed class ArtilleryShellProperty : NetSerBase
{
    public float baseDamage;

    /// <summary>Distance after which the shell explodes by itself.</summary>
    public float distance;
    public float colliderSize;
    public float speed;

    public ArtilleryShellProperty() { }

    public ArtilleryShellProperty(string text) : base(text) { }

    public float damageAddPercent { get; set; }
}

/// <summary>A pooled shell. It explodes where it hits, or in the air at the end of its flight.</summary>
public sealed class ArtilleryShellMove : StraightShot
{
    const int BurstSpread = 10;

    double fired;

    /// <summary>Seconds since the shell was fired.</summary>
    public float Age => (float)(Clock.Time - fired);

    public void Init(UnitBehaviour attacker, ArtilleryShellProperty shell)
    {
        fired = Clock.Time;
        Load(attacker, shell.speed, shell.distance / shell.speed, shell.colliderSize, shell.baseDamage * (1f + shell.damageAddPercent));
    }

    /// <summary>Shells pass through friendly radars and tanks, because these stand close together.</summary>
    protected override bool Passes(SceneObject other) => other.Tag == attackerTag
        && other.GetAbove<UnitWrap>() is { unitAction.specificType: UnitSpecificType.RadarUnit or UnitSpecificType.LockedTank };

    protected override void TimeOut()
    {
        Chance chance = World.Chance;
        BurstMgr.Instance.ArtilleryShellToSkyExplosion(Object.Position + new Vector3(
            chance.Range(-BurstSpread, BurstSpread), chance.Range(-BurstSpread, BurstSpread), chance.Range(-BurstSpread, BurstSpread)));
    }

    protected override void HitThing(SceneObject thing, Vector3 here)
    {
        switch (thing.Layer)
        {
            case FightConst.LAYER_WATER: BurstMgr.Instance.ArtilleryShellToWaterExplosion(here with { Y = thing.Position.Y + 1f }); break;
            case FightConst.LAYER_TERRAIN: BurstMgr.Instance.ArtilleryShellToTerrainExplosion(here); break;
            default: BurstMgr.Instance.ArtilleryShellExplosion(here, Object.Rotation); break;
        }
    }

    protected override void HitUnit(UnitWrap unit, Vector3 here)
    {
        bool player = unit.unitAction.unitType == UnitType.PlayerPlane;
        Vector3 place = player ? here : unit.Object.Position + BurstSpread * World.Chance.InSphere();
        Strike(unit, DamageSource.Cannon, report: false);
        BurstMgr.Instance.ArtilleryShellExplosion(place, Object.Rotation);
        if (player)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.MisDmg);
    }
}
