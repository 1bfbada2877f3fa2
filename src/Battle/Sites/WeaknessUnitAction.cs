namespace Saltwing.Battle;

/// <summary>A weak point of something larger: its loss slows the carrier, and some send out units until then.</summary>
public sealed class WeaknessUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.Weakness)
    {
        Size = new(3.5f, 2.7f, 4.3f), Centre = new(0, 0.35f, 0),
    };

    Configs.WeaknessAttrData? row;
    SceneObject?[] childs = [];
    float timer;

    /// <summary>What it is a part of.</summary>
    public SceneObject? subject { get; set; }

    public Action? onDeadCallback { get; set; }

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = WeaknessAttrMgr.GetInst().GetById(value.ToString(CultureInfo.InvariantCulture));
        SetHp(row?.hp ?? 1f);
    }

    /// <summary>Whether its marker has an HP bar; the radar never shows it.</summary>
    public void SetTarget(bool show)
    {
        (isHpHidden, isOffRadar) = (!show, true);
        Tell();
    }

    public override void Step()
    {
        if (row is not { childCombatId: not 0 })
            return;
        timer += Clock.Delta;
        if (timer < row.respawnInterval)
            return;
        timer = 0f;
        CreatorChild(MapStroyCombatMgr.GetInst().GetById(row.childCombatId));
    }

    protected override void Leave()
    {
        if (row is { slowRatio: > 0f } && subject.Exists() && subject.Get<UnitWrap>() is { unitAction.unitProperty: { } carrier })
            carrier.NormalSpeed = carrier.BaseSpeed * (1f - row.slowRatio);
        onDeadCallback?.Invoke();
        BurstMgr.inst.M_E_Long(Object.Position);
        Messenger.Tell(new Heard(SoundKey.DeathWeakness, Object.Position));
        Object.Destroy();
    }

    void CreatorChild(Configs.MapStroyCombatData group)
    {
        if (childs.Length != group.unitCount)
            childs = new SceneObject?[group.unitCount];
        for (int i = 0; i < childs.Length; i++)
        {
            if (childs[i].Exists())
                continue;
            var order = new UnitCreateInfo { position = Object.Position, rotation = Object.Rotation };
            childs[i] = FightUnitsInfo.inst.CreateOnDate(order, group);
            if (childs[i]?.Get<UnitWrap>()?.unitAction is { } unit)
                unit.parentAction = this;
        }
    }
}
