namespace Saltwing.Battle;

/// <summary>Weak points of the flying boat, which are attacked in stages.</summary>
public sealed partial class BossPlaneUnitAction
{
    /// <summary>Metres by which missile racks hang below the wing that carries them, and seconds that a door needs to open or close.</summary>
    const float RackDepth = 10f, DoorSeconds = 1f;

    readonly Dictionary<SceneObject, UnitWrap> weakPoints = [];
    BossShield? shield;

    /// <summary>Starts a stage: the hull becomes invulnerable, and the weak points of the stage can be destroyed.</summary>
    public void SetWeakness(int stage)
    {
        int[] ids = IdsOf(stage);
        if (ids.Length == 0)
            return;
        Armour();
        unitManager.targetManager!.targetType = MisTgtType.cantLock;
        isHpHidden = true;
        Tell();
        foreach (int id in ids)
            AddWeakPoint(MapStroyCombatMgr.Instance.GetById(id));
        // the last stage raises the shield
        IsOpenBossShield(attr.shieldDamage > 0f && attr.stageList.LastIndexOf('|') < attr.stageList.IndexOf($"{stage}:", StringComparison.Ordinal));
    }

    /// <summary>Raises the shield, which stays until the boss is destroyed.</summary>
    public void IsOpenBossShield(bool open)
    {
        if (!open || shield.Exists())
            return;
        shield = new SceneObject("Shield", Object).Add<BossShield>();
        shield.InitBossShield(attr);
    }

    int[] IdsOf(int stage)
    {
        foreach (string entry in attr.stageList.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] halves = entry.Split(':');
            if (halves.Length == 2 && int.Parse(halves[0], CultureInfo.InvariantCulture) == stage)
                return [.. halves[1].Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => int.Parse(id, CultureInfo.InvariantCulture))];
        }
        return [];
    }

    void AddWeakPoint(Configs.MapStroyCombatData order)
    {
        string mount = WeaknessAttrMgr.Instance.GetById(order.unitConfigId.ToString(CultureInfo.InvariantCulture))?.mount ?? "";
        if (Object.FindDeep(mount) is not { } part)
        {
            Log.Error($"{this}: the boss has no part \"{mount}\" for its weak point {order.combatId}");
            return;
        }
        float depth = mount.Contains("Missile") ? RackDepth * attr.size : 0f;
        var wanted = new UnitCreateInfo
        {
            specificType = UnitSpecificType.Weakness, grade = order.unitConfigId, camp = camp, combatId = order.combatId,
            position = part.Position - Object.Up * depth, rotation = Object.Rotation,
        };
        if (UnitsCreator.CreateUnit(wanted)?.Get<UnitWrap>() is not { unitAction: WeaknessUnitAction weak } unit)
            return;
        AddPart(unit, part);
        weakPoints[part] = unit;
        weak.SetAnimator(part.Get<Hatch>(), DoorSeconds, DoorSeconds);
        weak.subject = Object;
        if (mount.Contains("Propeller"))
            weak.onDeadCallback = () => part.Active = false;
        weak.SetTarget(true);
    }

    /// <summary>True if the port had a weak point and has lost it.</summary>
    bool IsLost(SceneObject port) => weakPoints.TryGetValue(port, out UnitWrap? unit) && (!unit.Exists() || unit.IsDied);
}
