using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Drones launched by planes. The room creates them, assigns their targets and decides their damage.</summary>
public static partial class RoomServiceCustomEvent
{
    public static void OnCreateSpecialUAVResult(CreateSpecialUAVResult news)
    {
        if (NetView.Find(news.viewId) is not null || UnitOf(Data.playerCurrentPlaneDic.GetValueOrDefault(news.userId)) is not PlaneBehaviour owner
            || SpecialUAVBehaviour.LaunchUAV(owner, news.configId, news.position) is not { } drone)
            return;
        drone.Object.GetOrAdd<NetView>().ViewId = news.viewId;
        drone.Object.Name = news.viewId.ToString(CultureInfo.InvariantCulture);
        drone.SetPvpLoading(owner, news.hp, news.maxHp, (float)Math.Max(news.startTime + news.loadingTime - RoomCustomEvent.GetServerTime(), 0));
    }

    public static void OnSpecialUAVTrack(SpecialUAVTrack order)
    {
        if (NetView.Find(order.targetViewId)?.Get<UnitWrap>() is { } target)
            NetView.Find(order.uavViewId)?.Get<SpecialUAVInterceptAction>()?.SetPvpTrack(target, order.speed);
    }

    public static void OnSpecialUAVBomb(SpecialUAVBomb news)
    {
        // a plane is elsewhere on each machine, because its movements take time to arrive
        Vector3 place = news.noDamage ? news.bombPos : news.targetViewIds.Select(UnitOf).Where(static plane => plane.Exists())
            .Select(static plane => plane!.Object.Position).DefaultIfEmpty(news.bombPos).MinBy(at => Vector3.Distance(at, news.bombPos));
        if (NetView.Find(news.uavViewId) is { } view && view.Get<SpecialUAVInterceptAction>() is { } drone)
        {
            view.ViewId = 0;
            // when the room itself ends a drone, it does not know the place
            drone.BurstAt(place == default ? drone.Object.Position : place, news.inWater);
        }
        // the drone has already exploded on its owner's machine, which has reported it
        else if (!Data.IsLocalUser(news.attackerId))
        {
            if (news.inWater)
                BurstMgr.Instance.M_WaterExplosion(place);
            else if (!news.noDamage)
                BurstMgr.Instance.M_E_Long(place);
        }
        if (!news.noDamage)
            DamageAll(news.targetViewIds, news.damages, news.attackerId, DamageSource.SpecialUAV);
    }
}
