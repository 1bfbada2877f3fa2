using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Judges hits. The shooter's machine reports them, the room checks that they were possible and calculates the damage.</summary>
public sealed partial class Room
{
    /// <summary>Seconds by which a shooter may see the target late. The target must have been near the reported place within this time.</summary>
    const double SeenBehind = 0.9;

    /// <summary>
    /// Tolerance for distances, in units. It allows for the size of planes, for explosions, and for the distance flown within a second of delay.
    /// </summary>
    const float NearEnough = 70f;

    /// <summary>Largest angle between the nose and the target, in degrees. Rounds fly where the nose points, but the plane turns while they fly.</summary>
    const float WidestAim = 25f;

    void Judge(Seat seat, RoomEvent told)
    {
        switch (told)
        {
            case CannonHit hit: Judge(seat, hit); break;
            case RocketShellHit hit: Judge(seat, hit); break;
            case MissileHit m: Judge(seat, m.hit, m.fromShooter, m.missileViewId, m.targetId, m.targetKind, m.armoryId, m.targetPos, m.serverTime, null); break;
            case RangeMissileHit m: Judge(seat, m.hit, m.fromShooter, m.missileViewId, m.targetId, m.targetKind, m.armoryId, m.targetPos, m.serverTime, null); break;
            case ChainMissileHit m: Judge(seat, m.hit, m.fromShooter, m.missileViewId, m.targetId, m.targetKind, m.armoryId, m.targetPos, m.serverTime, m); break;
            case RangeMissileBomb bomb: Judge(seat, bomb); break;
            case InvisibleStateOpe change when Controls(seat, change.viewId) is { Numbers.CanHide: true } plane: plane.Hides = change.on; break;
            case CreateSpecialUAVSend order: Drop(seat, order); break;
            case SpecialUAVTrackHit hit: Judge(seat, hit); break;
            case MissileRemote m: Fire(seat, m, m.viewId, m.missileViewId, m.targetViewId, m.payload, m.muzzlePosition, m.serverTime); break;
            case MulMissileRemote m: Fire(seat, m, m.viewId, m.missileViewId, m.targetViewId, m.payload, m.muzzlePosition, m.serverTime); break;
            case ChainMissileRemote m: Fire(seat, m, m.viewId, m.missileViewId, m.targetViewId, m.payload, m.muzzlePosition, m.serverTime); break;
            case CannonRemote call when IsRecord(call.attribute): Pass(seat, call, call.viewId); break;
            case CancelCannonRemote call: Pass(seat, call, call.viewId); break;
            case MissileJammingRemote call: Distract(seat, call, call.viewId); break;
            case FlameTracerFireRemote call: Distract(seat, call, call.viewId, call.flyTime, call.captureRadius); break;
            case RocketShellFireRemote call when IsRecord(call.attribute): Pass(seat, call, call.viewId); break;
            default: Suspect(seat); break;
        }
    }

    /// <summary>
    /// Passes on a remote call to the copies of a plane. Only the machine that flies the plane may send it, and only as many as a plane needs.
    /// </summary>
    void Pass(Seat seat, RoomEvent call, int view)
    {
        if (Controls(seat, view) is not { } plane)
            return;
        plane.Fires = call is CannonRemote || plane.Fires && call is not CancelCannonRemote;
        if (plane.Calls.Take(now))
            TellOthers(seat, call.Pack(writer), surely: true);
        else
            Suspect(seat);
    }

    void Judge(Seat seat, CannonHit hit)
    {
        if (hit.armoryId != 0)
        {
            HoldHits(seat, hit.fireId, hit.targetId, isMissile: false, hit.armoryId);
            return;
        }
        if (byUser.GetValueOrDefault(hit.fireId) is not { Plane: { } plane } shooter || PilotOf(plane) != seat)
            return;
        float reach = plane.Numbers.CannonRange * 1.15f + NearEnough;
        if (!plane.Rounds.Take(now) || !Aims(plane, hit.targetPos, reach))
        {
            Doubt(seat, hit.serverTime);
            return;
        }
        // firing gives a hidden plane away, whatever the pilot's game says
        plane.Hides = false;
        float damage = plane.Numbers.CannonDamage * shooter.Fury * (hit.special ? plane.Numbers.HotRounds : 1f);
        CannonHitResult Result(float felt) => new() { damage = felt, targetViewId = hit.targetId, attackerId = shooter.Who.User };
        if (hit.targetKind != TargetKind.Plane)
            Strike(shooter, hit.targetKind, hit.targetId, damage, Result);
        else if (Target(shooter, hit.targetId, hit.targetPos) is { } target)
            Strike(shooter, target, damage * target.CannonShare, Result);
    }

    void Judge(Seat seat, RocketShellHit hit)
    {
        if (byUser.GetValueOrDefault(hit.fireId) is not { Plane: { } plane } shooter || PilotOf(plane) != seat
            || plane.Numbers.Missiles.Values.FirstOrDefault(arm => arm.Turn == 0) is not { } rocket)
            return;
        if (!shooter.Missiles(rocket).Take(now) || !Aims(plane, hit.targetPos, rocket.Speed * rocket.Life + NearEnough))
        {
            Doubt(seat, hit.serverTime);
            return;
        }
        plane.Hides = false;
        float damage = rocket.Damage * shooter.Fury;
        RocketShellHitResult Result(float felt) => new() { damage = felt, targetViewId = hit.targetId, attackerId = shooter.Who.User };
        if (hit.targetKind != TargetKind.Plane)
            Strike(shooter, hit.targetKind, hit.targetId, damage, Result);
        else if (Target(shooter, hit.targetId, hit.targetPos) is { } target)
            Strike(shooter, target, damage * target.MissileShare, Result);
    }

    void Strike(Seat shooter, Flier plane, float damage, Func<float, RoomEvent> result)
    {
        TellAll(result(damage));
        Hurt(plane, shooter, damage);
    }

    /// <summary>Applies a hit to a stronghold or a drone, if it exists and can be hit.</summary>
    void Strike(Seat shooter, int kind, int number, float damage, Func<float, RoomEvent> result)
    {
        if (kind == TargetKind.Hold && holds.Find(hold => hold.Id == number) is { } hold && now >= hold.Arrives)
        {
            damage *= 1f + (shooter.Plane?.Heart(TeamSpirit.Grip) ?? 0f);
            TellAll(result(damage));
            Hurt(hold, shooter, damage);
        }
        else if (kind == TargetKind.Drone && drones.Find(drone => drone.View == number) is { } drone && now >= drone.Ready
            && drone.Owner.Who.Camp != shooter.Who.Camp)
        {
            TellAll(result(damage));
            Hurt(drone, damage);
        }
    }

    /// <summary>Whether the plane has pointed at a place within the last moments, and the place is in range.</summary>
    bool Aims(Flier plane, Vector3 at, float reach)
    {
        for (double back = 0; back <= SeenBehind; back += 0.1)
        {
            (Vector3 place, Quaternion heading) = plane.Track.At(now - back);
            Vector3 way = at - place;
            float distance = way.Length();
            if (distance > reach)
                continue;
            if (distance < NearEnough || FlightPath.Angle(Vector3.Transform(Vector3.UnitZ, heading), way) < WidestAim)
                return true;
        }
        return false;
    }

    /// <summary>The enemy plane that a shooter claims to have hit, or null if it was not there.</summary>
    Flier? Target(Seat shooter, int view, Vector3 place) =>
        PlaneOf(view) is { } target && target.Seat.Who.Camp != shooter.Who.Camp
            && target.Track.Nearest(place, now - SeenBehind, now) < NearEnough ? target : null;

    /// <param name="hold">the stronghold that shot, if no player did</param>
    void Hurt(Flier plane, Seat? attacker, float damage, Hold? hold = null)
    {
        if (attacker is not null)
            plane.Hurt[attacker] = now;
        float rest = MathF.Max(damage - plane.Shield, 0f);
        plane.Shield = MathF.Max(plane.Shield - damage, 0f);
        plane.Hp -= rest;
        if (plane.Hp <= 0f && plane.Seat.Plane == plane)
            Explode(plane, attacker ?? Pursuer(plane), hold);
    }
}
