namespace Saltwing.Game;

/// <summary>Puts the units of the mission tables into the battle, and lets people speak.</summary>
public abstract partial class MapModeBasicCtl
{
    /// <summary>Ways to place the units of a row.</summary>
    const int AtFixedPlace = 0, AsMissionSays = 1, AtRandom = 2;

    /// <summary>The last unit whose row calls it the main target.</summary>
    protected SceneObject? mainTargetUnit { get; private set; }

    protected SceneObject? SpawnCombatUnit(Configs.MapStroyCombatData row, int index)
    {
        var order = new UnitCreateInfo();
        switch (row.placementMode)
        {
            case AtFixedPlace: PlaceUnitByTable(row, index, order); break;
            case AsMissionSays: PlaceUnitFixed(row, index, order); break;
            case AtRandom: PlaceUnitRandom(row, index, order); break;
        }
        SceneObject? unit = FightUnitsInfo.inst.CreateOnDate(order, row);
        if (row.mainTarget == 1)
            mainTargetUnit = unit;
        return unit;
    }

    protected virtual void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order) =>
        PlaceUnitByTable(row, index, order);

    /// <summary>Within the reach that the row gives, around the middle of the map.</summary>
    protected virtual void PlaceUnitRandom(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        float x = World.Chance.Range(-row.posX[index], row.posX[index]);
        float y = World.Chance.Range(0f, row.posY[index]);
        float z = World.Chance.Range(-row.posZ[index], row.posZ[index]);
        order.position = new Vector3(x, y, z);
        order.rotation = Space.Look(FightUnitsInfo.inst.PlayerPosition, order.position);
    }

    protected void ArmPreSpawnedUnit(SceneObject unit, Configs.MapStroyCombatData row, bool doAttack)
    {
        if (!unit.Exists())
            return;
        UnitsCreator.SetupUnit(unit, new UnitCreateInfo
        {
            specificType = (UnitSpecificType)row.unitSpecificType,
            grade = row.unitConfigId,
            camp = (Camps)row.camp,
            doAttack = doAttack,
            combatId = row.combatId,
        });
    }

    /// <summary>Kind 0 has no time limit, kind 1 its own, kind 2 goes on with the time that is left.</summary>
    protected static void SetWaveTime(ref float timeLeft, Configs.MapStroyData row)
    {
        if (row.waveKind == 1)
            timeLeft = row.timeLimit;
        else if (row.waveKind == 0)
            timeLeft = -1f;
    }

    /// <summary>Plays a chain of dialogue lines, then whatever comes after them.</summary>
    protected static IEnumerator<Wait> PlayStroy(IEnumerator<Wait>? then, int storyId)
    {
        if (StroyDataMgr.GetInst().GetStoryRow(storyId) is not { } line)
            yield break;
        IEnumerator<Wait>? next = line.nextStoryId != 0 ? PlayStroy(then, line.nextStoryId) : then;
        Messenger.BroadcastEvent(Constant.StroyTextUpdate, line, next);
        yield return Wait.Frame;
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
        MyDebug.Debug.LogError($"combat row {row.combatId} has no place for its unit {index}");

        float? At(float[] list) => index < list.Length ? list[index] : null;
    }
}
