/*
 * Defines four kinds of target whose HP come from a table row chosen by grade; the radar has its
 * own table, and the other three share one. The building and the launch pad also keep their row,
 * so SetGrade has to run before a building is destroyed or a pad takes its first Step. A building
 * sorts its hits in Damage into ordinary damage and capture, and DestroySelf tells the two endings
 * apart by isHaveSupplies. The launch pad works from Step, which counts time and refills an empty
 * group.
 */
namespace Saltwing.Battle;

/// <summary>A radar, which is only a target. It detects nothing.</summary>
public sealed class RadarUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.RadarUnit)
    {
        Row = static grade => RadarAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Land,
        Size = new(20, 17, 20), Centre = new(0, 8, 0),
    };

    protected override float StandsFor => 1f;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        SetHp(RadarAttrMgr.Instance.GetRadarAttr(value).hp);
    }
}

/// <summary>A rocket that rises when the mission says so.</summary>
public sealed class MissileUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.Missile)
    {
        Row = static grade => BuidingAttrMgr.Instance.tableData.Find(grade),
        Size = new(8, 28, 8), Centre = new(0, 14, 0),
    };

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        SetHp(BuidingAttrMgr.Instance.GetBuidingAttr(value).hp);
    }
}

/// <summary>A building. It can be destroyed, or captured by a supply drop if the mission allows that.</summary>
public sealed class BuidingUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.Building)
    {
        Row = static grade => BuidingAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Land,
        Template = static grade => BodyPaths.Building + BuidingAttrMgr.Instance.GetModelName(grade),
    };

    Configs.BuidingAttrData row = null!;

    public bool isHaveSupplies { get; private set; }

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = BuidingAttrMgr.Instance.GetBuidingAttr(value);
        SetHp(row.hp);
    }

    public override void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        // Only a supply drop on an unlocked building that is not yet captured gets past this test.
        // Other hits, a second drop included, go to the base class as ordinary damage.
        if (source != DamageSource.Supplies || !isUnlockSupplies || isHaveSupplies)
        {
            base.Damage(attacker, amount, source, fromPlayer);
            return;
        }
        // Has to be set before MyDestroy, because DestroySelf reads it to leave the captured
        // building standing.
        isHaveSupplies = true;
        Messenger.BroadcastEvent(Constant.MSG_GainSupplies, camp == Camps.Red);
        if (Get<Collider>() is { } body)
            body.Enabled = false;
        MyDestroy();
    }

    protected override void DestroySelf()
    {
        // a captured building remains
        if (isHaveSupplies)
            return;
        if (row.bigExplosion == 1)
            BurstMgr.Instance.BuildingExplosion(Object.Position);
        base.DestroySelf();
    }
}

/// <summary>A launch pad. When the last unit of its group is lost, it creates a new group.</summary>
public sealed class LaunchPadUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.LaunchPad)
    {
        Row = static grade => BuidingAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Land,
        Template = static grade => BodyPaths.Building + BuidingAttrMgr.Instance.GetModelName(grade),
    };

    /// <summary>
    /// Units created by this pad. Lost ones stay in the list until the next check in Step removes
    /// them.
    /// </summary>
    readonly List<SceneObject> childs = [];
    Configs.BuidingAttrData row = null!;
    float timer;

    protected override float StandsFor => 1f;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = BuidingAttrMgr.Instance.GetBuidingAttr(value);
        SetHp(row.hp);
        // The timer starts full, so the first Step creates a group without waiting for an
        // interval.
        timer = row.spawnInterval;
    }

    public override void Step()
    {
        timer += Clock.Delta;
        if (timer < row.spawnInterval)
            return;
        // Restarts at each check, whether or not a group follows. With an interval of 30, a group
        // lost 10 seconds after a check is replaced about 20 seconds later.
        timer = 0f;
        childs.RemoveAll(static child => !child.Exists());
        // One surviving unit holds back the next group, and a childCombatId of 0 means that the
        // pad creates none.
        if (childs.Count == 0 && row.childCombatId != 0)
            OnCreatorChild(MapStroyCombatMgr.Instance.GetById(row.childCombatId));
    }

    /// <summary>
    /// Spreads the headings evenly over a circle: four units get 0, 90, 180 and 270 degrees
    /// relative to the pad, at one to four times Middle from its position. A unit that cannot be
    /// created is skipped; if all are, the list stays empty and Step tries again after an interval.
    /// </summary>
    void OnCreatorChild(Configs.MapStroyCombatData group)
    {
        for (int i = 0; i < group.unitCount; i++)
        {
            // side by side, each plane would take the other for an obstacle and climb out of the battle
            Quaternion apart = Space.Euler(0f, 360f * i / group.unitCount, 0f);
            var order = new UnitCreateInfo { position = Object.Position + Middle * (i + 1), rotation = Object.Rotation * apart };
            if (FightUnitsInfo.Instance.CreateOnDate(order, group) is not { } child)
                continue;
            if (child.Get<UnitWrap>()?.unitAction is { } unit)
                unit.parentAction = this;
            childs.Add(child);
        }
    }
}
