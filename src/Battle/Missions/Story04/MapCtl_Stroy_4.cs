namespace Saltwing.Battle;

/// <summary>Supply mission without enemies: the player finds four camps, then drops a crate of soup on each.</summary>
public sealed class MapCtl_Stroy_4 : StoryMission
{
    const int FourFlags = 10401, NinetyDegrees = 10402;

    /// <summary>Seconds that a camp has to be kept in view.</summary>
    const float Recognised = 10f;

    /// <summary>Largest height above the aim point, and largest speed as displayed to the player, at which a drop is possible.</summary>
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
        // a destroyed camp could not be supplied any more
        camp.SetLockHp(camp.unitProperty.MaxHp);
    }

    protected override IEnumerator<Wait> Routine(int wave) => wave == NinetyDegrees ? SecondWave() : base.Routine(wave);

    /// <summary>Opens the camps of the first wave for supply drops.</summary>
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
        Object.Add<DropTeacher>();
    }

    void OnDiscoveryLocked(SceneObject camp)
    {
        if (currentWave != FourFlags || waveDone)
            return;
        UnitWrap found = camp.Get<UnitWrap>()!;
        Mark(found.unitAction, false);
        // as the player's target, the camp would keep the only arrow with a distance, and lead him back
        playerPlane?.targetLockerManager.Chosen.Forget(found.targetManager!);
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
