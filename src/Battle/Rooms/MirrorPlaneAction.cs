namespace Saltwing.Battle;

/// <summary>Another player's plane as it is shown on this machine. It decides nothing: its poses, shots, damage and destruction come from the room.</summary>
public sealed class MirrorPlaneAction : PlaneBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.RemotePlayerPlane, UnitSpecificType.Planes);

    public PlaneAttribute planeAttribute { get; private set; } = null!;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        unitProperty = planeAttribute = new PlaneAttribute();
        (missilePropertyToAir, cannonProperty) = (new MisAttribute(), new CannAttribute());
        base.Init(camp, unitType, specificType, configId, userId);
    }

    public override string GetMarkerName() => unitAlias;

    public override float Speed() => planeAttribute.CurSpeed;

    public override void Cannon() { }

    public override void Missile() { }

    public override void MyDestroy()
    {
        base.MyDestroy();
        Messenger.Tell(new PlaneFell(Object, Speed(), Steady: false));
        Object.Destroy();
    }
}
