using System.Numerics;
using System.Text.Json;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>The referee. Whoever shot says what he saw hit; it counts when it can have been so, and the numbers are the room's own.</summary>
public sealed partial class Room
{
    /// <summary>Shots are told by those who see the target a little behind: it must have been near there within these seconds.</summary>
    const double SeenBehind = 0.9;

    /// <summary>Units: bodies, blasts and what a second of difference is worth.</summary>
    const float NearEnough = 70f;

    /// <summary>Rounds fly where the nose points; a plane turns while they do.</summary>
    const float WidestAim = 25f;

    const int OldestShots = 200;

    /// <summary>How hits name what they have hit.</summary>
    const int PlaneKind = 1, HoldKind = 2, DroneKind = 3;

    readonly Dictionary<int, Shot> shots = [];

    void Judge(Seat seat, RoomEvent told)
    {
        switch (told)
        {
            case CannonHit hit: Judge(seat, hit); break;
            case RocketShellHit hit: Judge(seat, hit); break;
            case MissileHit m: Judge(seat, m.hit, m.fromShooter, m.missileViewId, m.targetId, m.targetKind, m.armoryId, m.targetPos, null); break;
            case RangeMissileHit m: Judge(seat, m.hit, m.fromShooter, m.missileViewId, m.targetId, m.targetKind, m.armoryId, m.targetPos, null); break;
            case ChainMissileHit m: Judge(seat, m.hit, m.fromShooter, m.missileViewId, m.targetId, m.targetKind, m.armoryId, m.targetPos, m); break;
            case RangeMissileBomb bomb: Burst(seat, bomb); break;
            case InvisibleStateOpe change: Controls(seat, change.viewId)?.Hides = change.on; break;
            case CreateSpecialUAVSend order: Drop(seat, order); break;
            case SpecialUAVTrackHit hit: Burst(seat, hit); break;
            case MissileRemote m: Fire(seat, m, m.viewId, m.missileViewId, m.payload, m.muzzlePosition); break;
            case MulMissileRemote m: Fire(seat, m, m.viewId, m.missileViewId, m.payload, m.muzzlePosition); break;
            case ChainMissileRemote m: Fire(seat, m, m.viewId, m.missileViewId, m.payload, m.muzzlePosition); break;
            case CannonRemote call: Pass(seat, call, call.viewId); break;
            case CancelCannonRemote call: Pass(seat, call, call.viewId); break;
            case MissileJammingRemote call: Pass(seat, call, call.viewId); break;
            case FlameTracerFireRemote call: Pass(seat, call, call.viewId); break;
            case RocketShellFireRemote call: Pass(seat, call, call.viewId); break;
            default: Suspect(seat); break;
        }
    }

    /// <summary>A call to the copies of a plane: only from where it is flown.</summary>
    bool Pass(Seat seat, RoomEvent call, int view)
    {
        if (Controls(seat, view) is null)
            return false;
        TellOthers(seat, call.Pack(writer), surely: true);
        return true;
    }

    void Fire(Seat seat, RoomEvent call, int view, int missile, string payload, Vector3 from)
    {
        if (Controls(seat, view) is not { } plane)
            return;
        bool known = shots.TryGetValue(missile, out Shot? before) && !before.IsOver;
        if (known || !Numbers(seat, missile) || ArmOf(plane, payload) is not { } arm
            || plane.Track.Nearest(from, now - SeenBehind, now) > NearEnough || !plane.Seat.Missiles(arm).Take(now))
        {
            Suspect(seat);
            return;
        }
        if (shots.Count > OldestShots)
        {
            foreach (int old in shots.Where(shot => shot.Value.IsOver || now > shot.Value.FiredAt + shot.Value.Numbers.Life + 5).Select(shot => shot.Key).ToList())
                shots.Remove(old);
        }
        shots[missile] = new Shot(plane.Seat, missile, arm, now, from) { Chain = call is ChainMissileRemote ? payload : "" };
        TellOthers(seat, call.Pack(writer), surely: true);
    }

    /// <summary>The weapon that a payload names, if this plane carries it and it flies no better than it can.</summary>
    static MissileNumbers? ArmOf(Flier plane, string payload)
    {
        const float Margin = 1.1f;
        try
        {
            using JsonDocument shot = JsonDocument.Parse(payload);
            using JsonDocument record = JsonDocument.Parse(shot.RootElement.GetProperty("misPro").GetString()!);
            float Of(string name) => record.RootElement.GetProperty(name).GetSingle();
            return plane.Numbers.Missiles.GetValueOrDefault(record.RootElement.GetProperty("id").GetString()!) is { } own
                && Of("speed") <= own.Speed * Margin && Of("acc") <= own.Acceleration * Margin && Of("rotAnglePerSec") <= own.Turn * Margin
                && Of("limitAngle") <= own.Limit * Margin && Of("survivalTime") <= own.Life * Margin ? own : null;
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or ArgumentNullException)
        {
            return null;
        }
    }

    void Judge(Seat seat, CannonHit hit)
    {
        if (hit.armoryId != 0)
        {
            HoldHits(seat, hit.fireId, hit.targetId, isMissile: false, hit.armoryId);
            return;
        }
        if (byUser.GetValueOrDefault(hit.fireId) is not { Plane: { } plane } shooter || PilotOf(shooter) != seat)
            return;
        float reach = plane.Numbers.CannonRange * 1.15f + NearEnough;
        if (!plane.Rounds.Take(now) || !Aims(plane, hit.targetPos, reach))
        {
            Suspect(seat);
            return;
        }
        float damage = plane.Numbers.CannonDamage * shooter.Fury * (hit.special ? plane.Numbers.HotRounds : 1f);
        CannonHitResult Result(float felt) => new() { damage = felt, targetViewId = hit.targetId, attackerId = shooter.Who.User };
        if (hit.targetKind != PlaneKind)
            Strike(shooter, hit.targetKind, hit.targetId, damage, Result);
        else if (Target(shooter, hit.targetId, hit.targetPos) is { } target)
            Strike(shooter, target, damage * target.CannonShare, Result);
    }

    void Judge(Seat seat, RocketShellHit hit)
    {
        if (byUser.GetValueOrDefault(hit.fireId) is not { Plane: { } plane } shooter || PilotOf(shooter) != seat
            || plane.Numbers.Missiles.Values.FirstOrDefault(arm => arm.Turn == 0) is not { } rocket)
            return;
        if (!shooter.Missiles(rocket).Take(now) || !Aims(plane, hit.targetPos, rocket.Speed * rocket.Life + NearEnough))
        {
            Suspect(seat);
            return;
        }
        float damage = rocket.Damage * shooter.Fury;
        RocketShellHitResult Result(float felt) => new() { damage = felt, targetViewId = hit.targetId, attackerId = shooter.Who.User };
        if (hit.targetKind != PlaneKind)
            Strike(shooter, hit.targetKind, hit.targetId, damage, Result);
        else if (Target(shooter, hit.targetId, hit.targetPos) is { } target)
            Strike(shooter, target, damage * target.MissileShare, Result);
    }

    void Strike(Seat shooter, Flier plane, float damage, Func<float, RoomEvent> result)
    {
        TellAll(result(damage));
        Hurt(plane, shooter, damage);
    }

    /// <summary>A stronghold or a drone is hit, if it is there and can be.</summary>
    void Strike(Seat shooter, int kind, int number, float damage, Func<float, RoomEvent> result)
    {
        if (kind == HoldKind && holds.Find(hold => hold.Id == number) is { } hold && now >= hold.Arrives)
        {
            damage *= 1f + (shooter.Plane?.Heart(TeamSpirit.Grip) ?? 0f);
            TellAll(result(damage));
            Hurt(hold, shooter, damage);
        }
        else if (kind == DroneKind && drones.Find(drone => drone.View == number) is { } drone && now >= drone.Ready && drone.Owner.Who.Camp != shooter.Who.Camp)
        {
            TellAll(result(damage));
            Hurt(drone, damage);
        }
    }

    /// <summary>The nose pointed there a moment ago, and it is in reach.</summary>
    bool Aims(Flier plane, Vector3 at, float reach)
    {
        for (double back = 0; back <= SeenBehind; back += 0.1)
        {
            (Vector3 place, Quaternion heading) = plane.Track.At(now - back);
            Vector3 way = at - place;
            float distance = way.Length();
            if (distance > reach)
                continue;
            float angle = MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Transform(Vector3.UnitZ, heading), way / MathF.Max(distance, 1f)), -1f, 1f)) * 180f / MathF.PI;
            if (distance < NearEnough || angle < WidestAim)
                return true;
        }
        return false;
    }

    /// <summary>An enemy that was where somebody says that he has hit it.</summary>
    Flier? Target(Seat shooter, int view, Vector3 place) =>
        PlaneOf(view) is { } target && target.Seat.Who.Camp != shooter.Who.Camp
            && target.Track.Nearest(place, now - SeenBehind, now) < NearEnough ? target : null;

    /// <summary>A missile is told of by whoever fired it and by whom it flies at. The first who tells of a hit decides.</summary>
    void Judge(Seat seat, bool hit, bool fromShooter, int missile, int targetView, int kind, int armory, Vector3 place, ChainMissileHit? chain)
    {
        if (armory != 0)
        {
            if (hit)
                HoldHits(seat, missile, targetView, isMissile: true, armory);
            return;
        }
        // what was told of a chain before its last jump is an old story, however many tell it
        if (!shots.TryGetValue(missile, out Shot? shot) || shot.IsOver || chain is not null && chain.chainedCount != shot.Jumped)
            return;
        Seat? struck = PlaneOf(targetView)?.Seat ?? drones.Find(drone => drone.View == targetView)?.Owner;
        bool speaks = fromShooter ? PilotOf(shot.Shooter) == seat : struck is not null ? PilotOf(struck) == seat : seat == master;
        if (!speaks)
        {
            Suspect(seat);
            return;
        }
        if (!hit)
        {
            // only the one whom it flew at knows that it was shaken off
            if (!fromShooter || chain is not null)
                shot.IsOver = true;
            return;
        }
        float way = shot.Numbers.Life * 1.2f * MathF.Max(shot.Numbers.Speed, 700f);
        if (now > shot.FiredAt + shot.Numbers.Life * 1.2f + SeenBehind || Vector3.Distance(place, shot.From) > way)
        {
            Suspect(seat);
            return;
        }
        Land(shot, kind, targetView, place);
    }

    /// <summary>A missile has hit something, and nobody doubts it.</summary>
    void Land(Shot shot, int kind, int targetView, Vector3 place)
    {
        float damage = shot.Numbers.Damage * shot.Shooter.Fury * MathF.Pow(1f - shot.Numbers.JumpLoss, shot.Jumped);
        MissileHitResult Result(float felt) => new() { hit = true, damage = felt, missileViewId = shot.View, targetViewId = targetView, attackerId = shot.Shooter.Who.User };
        if (kind != PlaneKind)
        {
            shot.IsOver = true;
            Strike(shot.Shooter, kind, targetView, damage, Result);
            return;
        }
        if (Target(shot.Shooter, targetView, place) is not { } victim)
            return;
        damage *= victim.MissileShare;
        if (shot.Numbers.Range > 0)
        {
            Burst(shot, victim.Track.At(now).Position, victim);
        }
        else if (shot.Numbers.Jumps > 0)
        {
            Jump(shot, victim, damage);
            Hurt(victim, shot.Shooter, damage);
        }
        else
        {
            shot.IsOver = true;
            Strike(shot.Shooter, victim, damage, Result);
        }
    }

    /// <summary>A chain missile goes on to the nearest enemy in its reach, as often as it may.</summary>
    void Jump(Shot shot, Flier victim, float damage)
    {
        Vector3 place = victim.Track.At(now).Position;
        Flier? next = shot.Jumped >= shot.Numbers.Jumps ? null : Planes
            .Where(plane => plane != victim && plane.Seat.Who.Camp != shot.Shooter.Who.Camp && Vector3.Distance(plane.Track.At(now).Position, place) < shot.Numbers.JumpRange)
            .MinBy(plane => Vector3.Distance(plane.Track.At(now).Position, place));
        shot.Jumped++;
        shot.IsOver = next is null;
        TellAll(new ChainMissileHitResult
        {
            hit = true, damage = damage, missileViewId = shot.View, targetViewId = victim.View, attackerId = shot.Shooter.Who.User, missileEnds = next is null,
            chainData = next is null ? "" : shot.Chain, nextTargetViewId = next?.View ?? 0, chainedCount = shot.Jumped, hopPos = place,
        });
    }

    /// <summary>An area missile went off somewhere: told by the one who fired it, or by the master.</summary>
    void Burst(Seat seat, RangeMissileBomb bomb)
    {
        if (!shots.TryGetValue(bomb.missileViewId, out Shot? shot) || shot.IsOver || PilotOf(shot.Shooter) != seat && seat != master)
            return;
        if (!bomb.inWater)
        {
            Burst(shot, bomb.bombPos, null);
            return;
        }
        shot.IsOver = true;
        TellAll(new RangeMissileBombResult { inWater = true, bombPos = bomb.bombPos, missileViewId = shot.View, attackerId = $"{shot.Shooter.Who.User}" });
    }

    void Burst(Shot shot, Vector3 place, Flier? struck)
    {
        shot.IsOver = true;
        var hurt = new List<(Flier Plane, float Damage)>();
        foreach (Flier plane in Planes.Where(plane => plane.Seat.Who.Camp != shot.Shooter.Who.Camp))
        {
            float away = plane == struck ? 0f : Vector3.Distance(plane.Track.At(now).Position, place) / MathF.Max(shot.Numbers.Range, 1f);
            if (away < 1f)
                hurt.Add((plane, float.Lerp(shot.Numbers.Damage, shot.Numbers.LeastDamage, away) * shot.Shooter.Fury * plane.MissileShare));
        }
        TellAll(new RangeMissileBombResult
        {
            bombPos = place, targetViewIds = [.. hurt.Select(hit => hit.Plane.View)], damages = [.. hurt.Select(hit => hit.Damage)],
            missileViewId = shot.View, attackerId = $"{shot.Shooter.Who.User}",
        });
        foreach ((Flier plane, float damage) in hurt)
            Hurt(plane, shot.Shooter, damage);
    }

    /// <param name="hold">the stronghold that shot, when nobody did</param>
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
