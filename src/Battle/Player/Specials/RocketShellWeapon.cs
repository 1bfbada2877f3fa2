/*
 * Turns each round of the magazine into a salvo of shellsOnce rockets. The weapon's button only
 * selects it, and SwitchIn and SwitchOut turn the rocket aim mode on and off. DoAction begins a
 * salvo, OnUpdate advances it, and Fire launches one rocket per due step.
 */
namespace Saltwing.Battle;

/// <summary>Sent when a plane begins to fire a salvo of rockets.</summary>
public readonly record struct RocketsFired(PlaneBehaviour Plane, RocketShellAttribute Kind);

/// <summary>Fires salvos of rockets straight ahead. They need no lock.</summary>
public sealed class RocketShellWeapon : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.RocketShellAttr), SpecialWeaponType.RocketShell) { Carried = static _ => 2 };

    RocketShellAttribute attr = null!;
    Salvos? salvos;

    float Range => attr.speed * attr.flyTime;

    public override int Salvo => attr.shellsOnce;

    public override bool NeedsLock => false;

    /// <summary>
    /// More than half of the salvos must be ready: with a capacity of 5, 5 / 2 is 2, so it takes at
    /// least 3.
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
        if (Magazine.Take(attr.reloadTime) >= 0)
            salvos!.Begin(Clock, attr.shellsOnce);
    }

    protected override bool LoadSpecialData()
    {
        if (AttributePack.RocketShell(Plane.PlaneName, Mount.Id) is not { } found)
            return false;
        attr = found;
        Magazine = new Magazine(Clock, attr.fireNum);
        salvos = new Salvos(attr.fireGap, Fire);
        Messenger.BroadcastEvent(FightConst.ROCKET_AIM_PARAMS, Range, attr.bulletSize);
        return true;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        salvos?.Step(Clock);
    }

    void Fire(int rocket)
    {
        // Sent once per salvo, while PLAYER_WEAPON_FIRED goes out for each rocket.
        if (rocket == 0)
            Messenger.Tell(new RocketsFired(Plane, attr));
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        SceneObject tube = rocket % 2 == 0 ? Mount.Left : Mount.Right;
        // Both tubes point at one spot on the gun's line, Range away, so rockets from the left and
        // the right converge there. A speed of 300 and a flyTime of 2 put it at 600.
        Vector3 aim = Plane.GunTrans.Position + Plane.GunTrans.Forward * Range;
        RocketShellBehaviour made = ObjectPoolMgr.Instance.Pools[FightConst.POOL_ROCKET_SHELL]
            .Spawn(tube.Position, Space.Look(aim - tube.Position, tube.Up)).Get<RocketShellBehaviour>()!;
        made.Init(Plane, attr);
        made.Move();
        Messenger.Tell(new Heard(SoundKey.RocketLaunch));
    }
}
