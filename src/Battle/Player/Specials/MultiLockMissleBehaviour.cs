/*
 * Fires one missile at each locked target per press, or a single one straight ahead when nothing
 * is locked. Each missile takes its own round, so a press may use only part of the magazine.
 * LoadSpecialData sizes the magazine by loadNum and passes the attributes to the target locker.
 */
namespace Saltwing.Battle;

/// <summary>Missiles from a magazine, one for each locked enemy.</summary>
public sealed class MultiLockMissleBehaviour : MissileSpecial
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.MultiMissileAttr), SpecialWeaponType.MulLockMis,
        SpecialWeaponType.RangeDmgMis, SpecialWeaponType.AntiInvisibleMis)
    {
        Carried = static id => MultiMisAttrMgr.Instance.tableData.Find(id)?.LoadNum ?? 0,
    };

    MultiMisAttribute attr = null!;

    protected override MisAttribute Missile => attr;

    public override void DoAction()
    {
        List<MisLockTgtBehaviour> targets = Locked;
        if (targets.Count == 0)
            Fire(null);
        for (int i = 0; i < targets.Count; i++)
        {
            // Stopping at the first failure shows the tip only once: with 4 targets and 2 missiles
            // ready, two are launched and the third try ends the press.
            if (!Fire(targets[i].Object))
                return;
        }
    }

    protected override bool LoadSpecialData()
    {
        if (MultiMisAttrMgr.Instance.tableData.Find(Mount.Id) is null)
            return false;
        attr = AttributePack.MultiMissile(Plane.PlaneName, Mount.Id);
        Magazine = new Magazine(Clock, attr.loadNum);
        Plane.targetLockerManager.SetMultiPara(attr);
        return true;
    }

    bool Fire(SceneObject? target)
    {
        if (GetReadyMis(attr.cd) is not { } rail)
        {
            Tip.Show("battle/tip/noMissile");
            return false;
        }
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        Launch(rail, target);
        return true;
    }
}
