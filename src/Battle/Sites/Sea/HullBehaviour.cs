namespace Saltwing.Battle;

/// <summary>Base of the ships whose turrets are units of their own.</summary>
public abstract class HullBehaviour : SiteBehaviour
{
    protected abstract ShipPlan Plan { get; }

    /// <summary>Rule by which missiles lock on the turrets.</summary>
    protected abstract MisTgtType TurretRule { get; }

    /// <summary>Place of a turret on the deck, from the place in its table row and the nearest mount of the ship.</summary>
    protected abstract Vector3 DeckPlace(Vector3 wanted, in Mount nearest);

    protected abstract void Rig(UnitWrap turret);

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        Configs.WarShipAttrData row = WarShipAttrMgr.Instance.GetById(value)!;
        SetHp(row.hp);
        foreach (int group in row.childCombatIds)
            CreateChildUnits(MapStroyCombatMgr.Instance.GetById(group));
    }

    void CreateChildUnits(Configs.MapStroyCombatData group)
    {
        var kind = (UnitSpecificType)group.unitSpecificType;
        for (int i = 0; i < group.unitCount; i++)
        {
            Mount mount = Plan.Nearest(group.posX[i], group.posZ[i]);
            string gun = kind == UnitSpecificType.AirDefenceMissile ? TurretBodies.Launcher : mount.Gun;
            var order = new UnitCreateInfo
            {
                specificType = kind,
                grade = group.unitConfigId,
                camp = camp,
                combatId = group.combatId,
                body = BodyPaths.Turret + gun,
                position = Object.ToWorld(DeckPlace(new Vector3(group.posX[i], group.posY[i], group.posZ[i]), mount)),
                rotation = Object.Rotation * Space.Euler(0f, mount.Heading, 0f),
                misTgtType = TurretRule,
            };
            if (UnitsCreator.CreateUnit(order)?.Get<UnitWrap>() is not { } turret)
                continue;
            AddPart(turret);
            Rig(turret);
        }
    }
}
