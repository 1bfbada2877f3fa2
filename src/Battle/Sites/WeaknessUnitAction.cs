namespace Saltwing.Battle;

/// <summary>A weak point of a larger unit. Its loss slows that unit down. Some weak points send out units until they are destroyed.</summary>
public sealed class WeaknessUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.Weakness)
    {
        Row = static grade => WeaknessAttrMgr.Instance.tableData.Find(grade),
        Size = new(9, 9, 9),
    };

    Configs.WeaknessAttrData row = null!;
    SceneObject?[] childs = [];
    Hatch? door;
    float respawnTimer, openTime, closeTime;
    bool isSending;

    /// <summary>The unit that the weak point is a part of.</summary>
    public SceneObject? subject { get; set; }

    public Action? onDeadCallback { get; set; }

    public override bool Explodes => false;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = WeaknessAttrMgr.Instance.GetById(value.ToString(CultureInfo.InvariantCulture))!;
        SetHp(row.hp);
    }

    /// <summary>Sets the door through which new units leave, and the seconds that it needs to open and close.</summary>
    public void SetAnimator(Hatch? door, float openTime, float closeTime) => (this.door, this.openTime, this.closeTime) = (door, openTime, closeTime);

    /// <summary>Sets whether the marker has an HP bar. The radar never shows a weak point.</summary>
    public void SetTarget(bool show)
    {
        (isHpHidden, isOffRadar) = (!show, true);
        Tell();
    }

    public override void Step()
    {
        if (row.childCombatId == 0)
            return;
        respawnTimer += Clock.Delta;
        if (respawnTimer < row.respawnInterval || isSending)
            return;
        respawnTimer = 0f;
        Run(CreatorChild(MapStroyCombatMgr.Instance.GetById(row.childCombatId)));
    }

    protected override void DestroySelf()
    {
        if (row.slowRatio > 0f && subject.Exists() && subject.Get<UnitWrap>() is { unitAction.unitProperty: { } carrier })
            carrier.NormalSpeed = carrier.BaseSpeed * (1f - row.slowRatio);
        onDeadCallback?.Invoke();
        Messenger.Tell(new Heard(SoundKey.DeathWeakness, Object.Position));
        Object.Destroy();
    }

    protected override void OnRelease()
    {
        if (door.Exists())
            door.isOpen = false;
    }

    /// <summary>Creates the units that are missing from the group.</summary>
    IEnumerator<Wait> CreatorChild(Configs.MapStroyCombatData group)
    {
        isSending = true;
        if (childs.Length != group.unitCount)
            childs = new SceneObject?[group.unitCount];
        for (int i = 0; i < childs.Length; i++)
        {
            if (childs[i].Exists())
                continue;
            if (door is { isOpen: false })
            {
                door.isOpen = true;
                yield return openTime;
            }
            var order = new UnitCreateInfo { position = Object.Position, rotation = Object.Rotation };
            childs[i] = FightUnitsInfo.Instance.CreateOnDate(order, group);
            if (childs[i]?.Get<UnitWrap>()?.unitAction is { } unit)
                unit.parentAction = this;
        }
        if (door is { isOpen: true })
        {
            door.isOpen = false;
            yield return closeTime;
        }
        isSending = false;
    }
}
