/*
 * Loads the attributes of the chain missile, shares them with the target locker, and launches one
 * missile per action from a ready rail.
 */
namespace Saltwing.Battle;

/// <summary>A missile that jumps from enemy to enemy.</summary>
public sealed class ChainMissleBehaviour : MissileSpecial
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.ChainMissileAttr), SpecialWeaponType.ChainMis)
    {
        Carried = static _ => 1, Point = PlaneParts.ChainMissile,
    };

    ChainiMisAttribute attr = null!;

    protected override MisAttribute Missile => attr;

    public override void DoAction()
    {
        if (GetReadyMis(attr.cd) is not { } rail)
        {
            Tip.Show("battle/tip/notReady");
            return;
        }
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        // Only the first locked target is passed on; without a lock the missile is launched with
        // no target.
        Launch(rail, Locked.Count > 0 ? Locked[0].Object : null);
    }

    protected override bool LoadSpecialData()
    {
        // Checked first, so attr stays unset when loading fails.
        if (ChainMisAttrMgr.Instance.tableData.Find(Mount.Id) is null)
            return false;
        attr = AttributePack.ChainMissile(Plane.PlaneName, Mount.Id);
        Plane.targetLockerManager.SetChainPara(attr);
        return true;
    }
}
