/*
 * Fires the ordinary missiles and brings them back after their reload time. OnMissileFire calls
 * FireOne for each locked target, which lowers the ready count, launches the missile and starts
 * ReloadMissileDelay as a routine of its own. FindHardpoints has to run before the first shot. The
 * count, the timers and the active state of the hardpoints are shared by these steps.
 */
namespace Saltwing.Battle;

/// <summary>The ordinary missiles: two hang ready below the wings, each reloads by itself.</summary>
public sealed partial class MyPlaneBehaviour
{
    const float TipSeconds = 2f;

    readonly List<SceneObject> norMissiles = [];

    /// <summary>When each missile on its way back is there, the next one first.</summary>
    readonly List<double> missileReloadTimers = [];


    /// <summary>
    /// Stays between 0 and missileCapacity: FireOne refuses to go below, and the reload routine
    /// caps it above.
    /// </summary>
    public int readyMissiles { get; private set; } = 2;

    public int missileCapacity { get; private set; } = 2;

    /// <summary>Missiles leave through the battle bus.</summary>
    public override void Missile() { }

    /// <summary>The hardpoint that the next missile leaves from.</summary>
    public SceneObject GetReadyMis() => norMissiles.Find(static m => m.Active) ?? norMissiles[0];

    /// <summary>Seconds until the next missile is back, for the panel; 0 while one is ready.</summary>
    public int UpdateNormalCd() =>
        readyMissiles <= 0 && missileReloadTimers.Count > 0 ? (int)Math.Max(missileReloadTimers[0] - Clock.Time, 0.0) + 1 : 0;

    public void RefreshNormalMissile()
    {
        if (targetLockerManager.Exists())
            ApplyLockParameters();
        Messenger.BroadcastEvent(FightConst.MISSILES_MOUNTED);
    }

    void ApplyLockParameters() => targetLockerManager.SetPara(this, missilePropertyToAir);

    void FindHardpoints()
    {
        foreach (string name in (string[])[PlaneParts.MissileLeft, PlaneParts.MissileRight])
        {
            if (modelRoot.FindDeep(name) is { } hardpoint)
                norMissiles.Add(hardpoint);
        }
        // GetReadyMis falls back to the first entry when no hardpoint is active, so the list must
        // not stay empty.
        if (norMissiles.Count == 0)
            norMissiles.Add(new SceneObject(PlaneParts.MissileLeft, modelRoot));
    }

    void OnMissileFire()
    {
        SceneObject hardpoint = GetReadyMis();
        List<MisLockTgtBehaviour>? locked = targetLockerManager.GetAirTargets();
        if (locked is null || locked.Count == 0)
        {
            FireOne(hardpoint, null);
            return;
        }
        // Loops over a copy, so that a change to the list of locks during a launch cannot break
        // the enumeration.
        foreach (MisLockTgtBehaviour target in locked.ToArray())
            FireOne(hardpoint, target.Object);
    }

    void FireOne(SceneObject hardpoint, SceneObject? target)
    {
        if (readyMissiles < 1)
        {
            Messenger.BroadcastEvent(Constant.MSG_GameSmallInfo, I18n.Translate("battle/tip/noMissile"), TipSeconds);
            return;
        }
        readyMissiles--;
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        MissileFire_Base(target, hardpoint, speedCtrl.playerSpeed);
        Run(ReloadMissileDelay(hardpoint, missilePropertyToAir.cd));
        Messenger.BroadcastEvent(Constant.MSG_InGame_WeaponCousume, WeaponType.Missile);
    }

    IEnumerator<Wait> ReloadMissileDelay(SceneObject hardpoint, float seconds)
    {
        Messenger.BroadcastEvent(FightConst.MISSILE_RELOAD_START, readyMissiles, seconds);
        hardpoint.Active = false;
        double back = Clock.Time + seconds;
        missileReloadTimers.Add(back);
        yield return seconds;
        // Removes by value, which works because it is exactly the number that was added. Missiles
        // of one salvo may have equal times; then it does not matter which entry goes.
        missileReloadTimers.Remove(back);
        // A change of capacity during the reload has already refilled the count. With 4 of 4
        // ready, the returning missile leaves it at 4 instead of 5.
        readyMissiles = Math.Min(missileCapacity, readyMissiles + 1);
        hardpoint.Active = true;
        Messenger.BroadcastEvent(FightConst.MISSILE_RELOADED, readyMissiles);
    }

    void OnMissileCapacity(int count) => readyMissiles = missileCapacity = count;

    void OnSwitchTarget()
    {
        if (!targetLockerManager.SwitchTarget())
            Messenger.BroadcastEvent(Constant.MSG_GameSmallInfo, I18n.Translate("battle/tip/noOtherTarget"), TipSeconds);
    }
}
