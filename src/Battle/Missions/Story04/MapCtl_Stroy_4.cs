namespace Saltwing.Battle;

/// <summary>Soup for four camps: find them, then drop a crate on each. Nobody shoots.</summary>
public sealed class MapCtl_Stroy_4 : StoryMission
{
    const int FourFlags = 10401, NinetyDegrees = 10402;

    /// <summary>Seconds that a camp has to be kept in view.</summary>
    const float Recognised = 10f;

    /// <summary>Drops work from no higher above their aim, and no faster as the player reads it.</summary>
    const int dropHeight = 1200, dropSpeed = 400;

    protected override void OnStarted()
    {
        this.Listen(Constant.MSG_GainSupplies, OnSupplyDelivered);
        this.Listen(Constant.MSG_DiscoveryLocked, OnDiscoveryLocked);
        base.OnStarted();
    }

    protected override PlayerConfigure ChoosePilot()
    {
        PlayerConfigure pilot = base.ChoosePilot();
        (pilot.PlaneId, pilot.SkinId, pilot.SpecialWeapon0, pilot.SpecialWeapon1) = (Rows.Pelican, "", 0, 0);
        return pilot;
    }

    protected override void SpawnPlayer()
    {
        base.SpawnPlayer();
        if (playerPlane?.suppliesProperty is { } supplies)
            (supplies.disLockHeight, supplies.disLockSpeed, supplies.suppliesType) = (dropHeight, dropSpeed, SuppliesType.Material);
    }

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        UnitBehaviour camp = unit.Get<UnitWrap>()!.unitAction;
        camp.isGoal = true;
        camp.SetDiscoveryLock(true, Recognised);
        // a camp that was destroyed could not be served any more
        camp.SetLockHp(camp.unitProperty.MaxHp);
    }

    protected override IEnumerator<Wait> Routine(int wave) => wave == NinetyDegrees ? SecondWave() : base.Routine(wave);

    /// <summary>The camps are there already; now they wait for soup.</summary>
    IEnumerator<Wait> SecondWave()
    {
        yield return Wait.For(FirstWave());
        EnableSupplyDrop();
    }

    void EnableSupplyDrop()
    {
        foreach (UnitWrap friend in FightUnitsInfo.Instance.friendUnitMangerList)
        {
            if (friend.unitAction.specificType != UnitSpecificType.Building)
                continue;
            friend.unitAction.SetDiscoveryLock(false, 0f);
            Mark(friend.unitAction, friend.unitAction.isUnlockSupplies = true);
        }
        Object.Add(new DropTeacher { FromAfar = true });
    }

    void OnDiscoveryLocked(SceneObject camp)
    {
        if (currentWave != FourFlags || waveDone)
            return;
        Mark(camp.Get<UnitWrap>()!.unitAction, false);
        Score(Tasks[0]);
    }

    void OnSupplyDelivered(bool wasRed)
    {
        if (!wasRed && currentWave == NinetyDegrees && !waveDone)
            Score(Tasks[0]);
    }

    static void Mark(UnitBehaviour camp, bool wanted)
    {
        camp.isGoal = wanted;
        camp.Tell();
    }
}
