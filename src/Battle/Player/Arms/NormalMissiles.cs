/*
 * Fires one missile at each locked target, or a single one without a target if nothing is locked.
 * Init must run first, since it sets the plane, the magazine and the rails that firing uses.
 * FireOne takes a round through the inherited GetReadyMis, and the inherited OnUpdate later makes
 * its rail active again and calls OnRoundBack.
 */
namespace Saltwing.Battle;

/// <summary>The ordinary missiles. The plane carries two of them below the wings; extra rails add more.</summary>
public sealed class NormalMissiles : Arm
{
    public const int UsualCapacity = 2;

    MyPlaneBehaviour plane = null!;

    public void Init(MyPlaneBehaviour owner)
    {
        plane = owner;
        Magazine = new Magazine(Clock, UsualCapacity);
        // A missing node is created, so there are two rails in any case and the modulo in
        // GetReadyMis never divides by zero. With four rounds, 0 and 2 share the left rail.
        foreach (string name in (string[])[PlaneParts.MissileLeft, PlaneParts.MissileRight])
            Rails.Add(plane.modelRoot.FindDeep(name) ?? new SceneObject(name, plane.modelRoot));
        this.Listen(FightConst.MISSILE_CAPACITY, Magazine.Fill);
    }

    public override void SwitchIn() => plane.targetLockerManager.SwitchToNormalAirTargetLocker();

    public override void DoAction()
    {
        if (plane.targetLockerManager.GetAirTargets() is not { Count: > 0 } locked)
        {
            FireOne(null);
            return;
        }
        // Each target costs a round; once none is ready, each further target only shows the tip.
        for (int i = 0; i < locked.Count; i++)
            FireOne(locked[i].Object);
    }

    protected override void OnRoundBack() => Messenger.BroadcastEvent(FightConst.MISSILE_RELOADED, Magazine.Ready);

    void FireOne(SceneObject? target)
    {
        float reload = plane.missilePropertyToAir.cd;
        if (GetReadyMis(reload) is not { } rail)
        {
            Tip.Show("battle/tip/noMissile");
            return;
        }
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        plane.MissileFire_Base(target, rail, plane.speedCtrl.playerSpeed);
        Messenger.BroadcastEvent(FightConst.MISSILE_RELOAD_START, Magazine.Ready, reload);
        Messenger.BroadcastEvent(Constant.MSG_InGame_WeaponCousume, WeaponType.Missile);
    }
}
