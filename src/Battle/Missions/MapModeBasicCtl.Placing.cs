namespace Saltwing.Battle;

/// <summary>Placement and creation of the units of combat rows.</summary>
public abstract partial class MapModeBasicCtl
{
    /// <summary>Values of placementMode in a combat row.</summary>
    const int AtFixedPlace = 0, AsMissionSays = 1, AtRandom = 2;

    /// <summary>The unit created last whose row is marked as the main target.</summary>
    protected SceneObject? mainTargetUnit { get; private set; }

    /// <summary>Creates all units of some rows at once.</summary>
    public void SpawnCombatRows(params IEnumerable<Configs.MapStroyCombatData> rows)
    {
        foreach (Configs.MapStroyCombatData row in rows)
        {
            for (int i = 0; i < row.unitCount; i++)
                SpawnCombatUnit(row, i);
        }
    }

    /// <summary>Creates one unit of a row. A unit that has to wait for its wave stays inactive until then.</summary>
    public SceneObject? SpawnCombatUnit(Configs.MapStroyCombatData row, int index)
    {
        var order = new UnitCreateInfo();
        switch (row.placementMode)
        {
            case AtFixedPlace: PlaceUnitByTable(row, index, order); break;
            case AsMissionSays: PlaceUnitFixed(row, index, order); break;
            case AtRandom: PlaceUnitRandom(row, index, order); break;
        }
        if (row is { placementMode: AtFixedPlace, camp: (int)Camps.Red } && UnitFactoryMgr.Find((UnitSpecificType)row.unitSpecificType) is { IsPlane: true })
            KeepAway(order);
        SceneObject? unit = FightUnitsInfo.Instance.CreateOnDate(order, row);
        if (row.mainTarget == 1)
            mainTargetUnit = unit;
        if (unit is not null && order.isLock)
            OnWaiting(unit, row);
        else if (unit is not null)
            OnJoined(unit, row);
        return unit;
    }

    /// <summary>Moves a plane that would appear too close to the player farther out on the same side.</summary>
    static void KeepAway(UnitCreateInfo order)
    {
        const float Nearest = 1700f, OverGround = 200f;
        if (!FightUnitsInfo.Instance.Player.Exists())
            return;
        Vector3 here = FightUnitsInfo.Instance.PlayerPosition, off = (order.position - here) with { Y = 0f };
        if (off.Length() >= Nearest)
            return;
        Vector3 there = here + (off == Vector3.Zero ? Vector3.UnitZ : Space.Normal(off)) * Nearest;
        order.position = there with { Y = MathF.Max(order.position.Y, Ground.HeightAt(there.X, there.Z) + OverGround) };
    }

    /// <summary>Called for a unit that is on the map but stays inactive until its wave.</summary>
    protected virtual void OnWaiting(SceneObject unit, Configs.MapStroyCombatData row) { }

    /// <summary>Called when a unit joins the fight, either newly created or activated for its wave.</summary>
    protected virtual void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        if (row.name.Length == 0 || unit.Get<UnitWrap>()?.unitAction is not { } named)
            return;
        named.unitAlias = row.name;
        named.Tell();
    }

    protected virtual void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order) =>
        PlaceUnitByTable(row, index, order);

    /// <summary>Places a unit at random around the middle of the map, within the distances that the row gives.</summary>
    protected virtual void PlaceUnitRandom(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        float x = World.Chance.Range(-row.posX[index], row.posX[index]);
        float y = World.Chance.Range(0f, row.posY[index]);
        float z = World.Chance.Range(-row.posZ[index], row.posZ[index]);
        order.position = new Vector3(x, y, z);
        order.rotation = Space.Look(FightUnitsInfo.Instance.PlayerPosition - order.position);
    }

    protected void ArmPreSpawnedUnit(SceneObject unit, Configs.MapStroyCombatData row, bool doAttack)
    {
        // some units have joined before their wave
        if (!unit.Exists() || unit.Get<UnitWrap>() is { Kind: not null })
            return;
        UnitsCreator.SetupUnit(unit, new UnitCreateInfo
        {
            specificType = (UnitSpecificType)row.unitSpecificType,
            grade = row.unitConfigId,
            camp = (Camps)row.camp,
            doAttack = doAttack,
            combatId = row.combatId,
        });
        OnJoined(unit, row);
    }

    void PlaceUnitByTable(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        if (At(row.posX) is { } x && At(row.posY) is { } y && At(row.posZ) is { } z
            && At(row.rotX) is { } pitch && At(row.rotY) is { } yaw && At(row.rotZ) is { } roll)
        {
            order.position = new Vector3(x, y, z);
            order.rotation = Space.Euler(pitch, yaw, roll);
            return;
        }
        Log.Error($"combat row {row.combatId} has no place for its unit {index}");

        float? At(float[] list) => index < list.Length ? list[index] : null;
    }
}
