namespace Saltwing.Battle;

/// <summary>Two drones below the wings. Each of them finds an enemy by itself.</summary>
public sealed class SpecialUAVBehaviour : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.SpecialUAVAttr), SpecialWeaponType.SpecialUAV) { Carried = static _ => 2 };

    /// <summary>Launch place relative to the hardpoint, clear of the wing. It is mirrored for the left drone.</summary>
    static readonly Vector3 clear = new(5f, -8.2f, 0f);

    /// <summary>Creation order that is reused for each drone, so that a launch allocates nothing.</summary>
    sealed class Order
    {
        public readonly UnitCreateInfo Drone = new() { specificType = UnitSpecificType.SpecialUAVIntercept, misTgtType = MisTgtType.air };
    }

    Configs.SpecialUAVAttrData row = null!;

    public override bool Helps(bool chased, bool prey) => prey && Magazine.Ready > 0;

    public override void DoAction()
    {
        if (!PlayerPlaneGenReady.Instance.IsFinished || GetReadyMis(Reload(row.reload)) is not { } rail)
            return;
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        Vector3 place = rail == Rails[0] ? clear with { X = -clear.X } : clear;
        place = rail.Parent!.ToWorld(place);
        if (BattleRules.Now.Drops(Plane, row.id, place))
            LaunchUAV(Plane, row.id, place)?.SetPveLoading(Plane);
        Messenger.Tell(new Heard(SoundKey.DroneLaunch));
    }

    public static SpecialUAVInterceptAction? LaunchUAV(PlaneBehaviour plane, string kind, Vector3 place)
    {
        UnitCreateInfo order = Session.Get<Order>().Drone;
        (order.code, order.camp, order.position, order.rotation) = (kind, plane.camp, place, plane.Object.Rotation);
        return UnitsCreator.CreateUnit(order)?.Get<SpecialUAVInterceptAction>();
    }

    protected override bool LoadSpecialData()
    {
        if (SpecialUAVMgr.Instance.GetById(Mount.Id) is not { } found)
            return false;
        row = found;
        Magazine = new Magazine(Clock, Rails.Count);
        return true;
    }
}
