/*
 * Moves the scout to a place above the watched object and hands that object to the sending unit as
 * its target. UAVUnitControl drives it: its Init loads the table row through SetGrade, and its
 * OnUpdate calls Scout in each frame. Scout lets Follow do the flying and passes on the target
 * only when the scout comes near or leaves. Without a row or a watched object, the scout stays
 * where it is.
 */
namespace Saltwing.Battle;

/// <summary>An unarmed scout drone. Flies above the object that the mission has set, and gives it as a target to the unit that sent the scout.</summary>
public sealed class UAVUnitAction : PlaneBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIPlane, UnitSpecificType.UAV)
    {
        Body = ScoutBody, Row = static grade => UAVAttrMgr.Instance.tableData.Find(grade),
    };

    const float Close = 10f, BurstSeconds = 1f;

    Configs.UAVAttrData? row;
    SceneObject? watched;
    Vector3 offset;

    /// <summary>True while the scout is near its object and the unit that sent it has the target.</summary>
    public bool isScout { get; private set; }

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        unitProperty = new UnitAttribute();
        base.Init(camp, unitType, specificType, configId, userId);
    }

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = UAVAttrMgr.Instance.GetById(value);
        unitProperty.MaxHp = unitProperty.Hp = row.unitHp;
    }

    public void SetScoutTrans(SceneObject? target)
    {
        watched = target;
        // Drawn once for each call, so the scout keeps one fixed place relative to its object. The
        // ranges come from the row, so SetGrade has to run first.
        if (row is not null)
            offset = new Vector3(World.Chance.Range(-row.sideRange, row.sideRange), row.uavHeight, World.Chance.Range(-row.aheadRange, row.aheadRange));
    }

    public override float Speed() => 0f;

    public override void Cannon() { }

    public override void Missile() { }

    public override void MyDestroy()
    {
        base.MyDestroy();
        if (LastDamage != DamageSource.Clear)
            BurstMgr.Instance.BigExplosion(Object.Position);
        Object.Destroy(BurstSeconds);
    }

    /// <summary>Flies one frame.</summary>
    public void Scout()
    {
        if (row is null || unitProperty.Hp <= 0f || isParalysis)
            return;
        bool close = watched.Exists() && Follow(watched, row.uavSpeed);
        // The sender is touched only when nearness changes and it has no existing target, so a
        // target that it already has is never replaced.
        if (close == isScout || !parentAction.Exists() || parentAction.target.Exists())
            return;
        isScout = close;
        parentAction.target = close ? watched : null;
    }

    static SceneObject ScoutBody()
    {
        SceneObject scout = UnitBody.Build("Scout", new Vector3(12f, 5f, 8f));
        scout.Add<UAVUnitControl>();
        return scout;
    }

    bool Follow(SceneObject what, float speed)
    {
        Vector3 place = what.Position + offset, way = place - Object.Position;
        // Within 1 metre the heading is left alone, since the direction to so near a place would
        // swing about. The height is removed so that the scout stays level while it climbs or
        // sinks.
        if (way.LengthSquared() > 1f)
            Object.Rotation = Space.RotateTowards(Object.Rotation, Space.Look(way with { Y = 0f }), 90f * Clock.Delta);
        Object.Position = Space.MoveTowards(Object.Position, place, speed * Clock.Delta);
        return Vector3.DistanceSquared(Object.Position, place) < Close * Close;
    }
}

/// <summary>Control component of the scout drone.</summary>
public sealed class UAVUnitControl : Component, IUnitControl
{
    UAVUnitAction? scout;

    public Vector3 modelOffset => Vector3.Zero;

    public void Init(UnitCreateInfo order)
    {
        scout = Get<UAVUnitAction>();
        scout?.SetGrade(order.grade);
    }

    protected override void OnUpdate()
    {
        // The pattern also matches when there is no FightMgr, so the scout flies then too.
        if (FightMgr.Inst is not { StandsStill: true })
            scout?.Scout();
    }
}
