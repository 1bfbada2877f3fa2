using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Keeps a plane in the same place on all machines. The machine that flies it sends its pose; all others follow.</summary>
public sealed class MyRoomServicePlaneTransSync : Component
{
    readonly PoseCurve way = new(1.0 / PoseSamples.Rate);
    UnitBehaviour unit = null!;

    /// <summary>Node that leans with the plane, unlike its root.</summary>
    SceneObject syncTarget = null!;

    /// <summary>Seconds by which the shown pose is behind the real one.</summary>
    public double Behind => way.Behind;

    public bool FlownHere => unit.FlownHere;

    public void GetTransform(out Vector3 position, out Quaternion rotation) => (position, rotation) = (Object.Position, syncTarget.Rotation);

    public void Follow(double time, Vector3 position, Quaternion rotation)
    {
        if (!unit.FlownHere)
            way.Add(time, position, rotation, RoomCustomEvent.GetServerTime());
    }

    protected override void OnAwake()
    {
        unit = Get<UnitWrap>()!.unitAction;
        syncTarget = Object.FindDeep(PlayerRig.RealModel) ?? Object.Find(PlaneAICtrl.BankPivot) ?? Object;
    }

    protected override void OnUpdate()
    {
        if (!unit.FlownHere && !way.IsEmpty)
            UpdateRemoteTransform();
    }

    void UpdateRemoteTransform()
    {
        (Vector3 position, Quaternion rotation) = way.Show(RoomCustomEvent.GetServerTime(), Clock.RealDelta);
        Object.SetPose(position, rotation);
        // the speed is stored without temporary changes, which the samples contain
        unit.unitProperty.CurSpeed = way.Speed / MathF.Max(unit.unitProperty.Pace.Factor, 0.1f);
    }
}
