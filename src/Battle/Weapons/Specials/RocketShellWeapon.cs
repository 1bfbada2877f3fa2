/*
 * Fires unguided rockets from the two hardpoints in turn. Init loads attr, sizes Magazine and
 * announces the aiming parameters; SwitchIn and SwitchOut turn the rocket aiming mode on and off.
 * DoAction spends one round for a whole salvo, and Fire spawns its rockets from the pool one after
 * another.
 */
namespace Saltwing.Battle;

/// <summary>A salvo of rockets begins to leave a plane.</summary>
public readonly record struct RocketsFired(PlaneBehaviour Plane, RocketShellAttribute Kind);

/// <summary>Rockets in salvos, straight at where the nose points. No lock, no waiting.</summary>
public sealed class RocketShellWeapon : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(SpecialWeaponType.RocketShell) { Carried = static _ => 2 };

    RocketShellAttribute attr = null!;

    float Range => attr.speed * attr.flyTime;

    public override int Salvo => attr.shellsOnce;

    public override bool NeedsLock => false;

    /// <summary>
    /// With a capacity of 4, two ready rounds are not enough and three are.
    /// </summary>
    public override bool Helps(bool chased, bool prey) => prey && Magazine.Ready > Magazine.Capacity / 2;

    public override bool UIBtnClick() => true;

    public override void SwitchIn()
    {
        Messenger.BroadcastEvent(FightConst.ROCKET_AIM_MODE, true);
        Plane.targetLockerManager.SwitchToNullLocker();
    }

    public override void SwitchOut() => Messenger.BroadcastEvent(FightConst.ROCKET_AIM_MODE, false);

    public override void DoAction()
    {
        // A negative result means that no round was ready, and nothing is fired.
        if (Magazine.Take(attr.reloadTime) < 0)
            Tip("battle/tip/notReady");
        else
            Run(Fire());
    }

    protected override bool Init()
    {
        if (AttributePack.RocketShell(Plane.PlaneName, Mount.Id) is not { } found)
            return false;
        attr = found;
        Magazine = new Magazine(Clock, attr.fireNum);
        // Range reads attr, so this must follow its assignment.
        Messenger.BroadcastEvent(FightConst.ROCKET_AIM_PARAMS, Range, attr.bulletSize);
        return true;
    }

    IEnumerator<Wait> Fire()
    {
        Messenger.Tell(new RocketsFired(Plane, attr));
        for (int i = 0; i < attr.shellsOnce; i++)
        {
            Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
            SceneObject tube = i % 2 == 0 ? Mount.Left : Mount.Right;
            // Worked out anew for each rocket, so a salvo follows the nose while the plane turns.
            // Rockets from both tubes converge on the point that lies Range ahead of the gun.
            Vector3 aim = Plane.GunTrans.Position + Plane.GunTrans.Forward * Range;
            RocketShellBehaviour rocket = ObjectPoolMgr.inst.Pools[FightConst.POOL_ROCKET_SHELL]
                .Spawn(tube.Position, Space.Look(aim - tube.Position, tube.Up)).Get<RocketShellBehaviour>()!;
            rocket.Init(Plane, attr);
            rocket.Move();
            Messenger.Tell(new Heard(SoundKey.RocketLaunch));
            yield return attr.fireGap;
        }
    }
}
