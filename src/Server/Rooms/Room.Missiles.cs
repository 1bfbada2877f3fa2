using System.Numerics;
using System.Text.Json;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>A missile in flight, as the shooter's machine has reported it.</summary>
public sealed record Shot(Seat Shooter, int View, MissileNumbers Numbers)
{
    /// <summary>View id of the plane that the missile chases.</summary>
    public int Target { get; set; }

    /// <summary>Start of the missile's path, or of its last jump.</summary>
    public Vector3 From { get; set; }

    /// <summary>Time at which the missile started, or made its last jump.</summary>
    public double Since { get; set; }

    /// <summary>
    /// Direction of the plane's nose at the launch; null after a jump. A missile gives up when it has turned too far away from this direction.
    /// </summary>
    public Vector3? Ahead { get; set; }

    /// <summary>True when the missile has hit, missed or exploded. Later reports about it are ignored.</summary>
    public bool IsOver { get; set; }

    /// <summary>Time at which the chased pilot evaded the missile, as reported by that pilot's machine.</summary>
    public double? Lost { get; set; }

    /// <summary>True when a plane has evaded the missile. It no longer hits, but an area missile still explodes.</summary>
    public bool IsEvaded { get; set; }

    /// <summary>The explosion of an area missile, if it was reported while a hit was still in doubt.</summary>
    public RangeMissileBomb? Bomb { get; set; }

    public int Jumped { get; set; }
    public string Chain { get; set; } = "";
}

/// <summary>Missiles: their launch, their flight and their hits.</summary>
public sealed partial class Room
{
    const int OldestShots = 200, LongestText = 2000;

    /// <summary>Seconds by which a bad connection can delay the report of a launch.</summary>
    const double LateNews = 0.8;

    readonly Dictionary<int, Shot> shots = [];

    /// <summary>Whether a text is a JSON object, so that the other players' games can read it.</summary>
    static bool IsRecord(string text)
    {
        if (text.Length > LongestText)
            return false;
        try
        {
            using JsonDocument record = JsonDocument.Parse(text);
            return record.RootElement.ValueKind == JsonValueKind.Object;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    void Fire(Seat seat, RoomEvent call, int view, int missile, int target, string payload, Vector3 from, double time)
    {
        if (Controls(seat, view) is not { } plane)
            return;
        bool known = shots.TryGetValue(missile, out Shot? before) && !before.IsOver;
        if (known || payload.Length > LongestText || !Numbers(seat, missile) || ArmOf(plane, payload) is not { } arm
            || !WasThere(plane, from, time) || !plane.Seat.Missiles(arm).Take(now))
        {
            Doubt(seat, time);
            return;
        }
        plane.Hides = false;
        if (shots.Count > OldestShots)
        {
            foreach ((int old, Shot shot) in shots)
            {
                if (shot.IsOver || now > shot.Since + shot.Numbers.Life + 5)
                    shots.Remove(old);
            }
        }
        shots[missile] = new Shot(plane.Seat, missile, arm)
        {
            Target = target, From = from, Since = Math.Min(plane.WhenOf(time, now), Math.Clamp(time, now - LateNews, now)),
            Ahead = Vector3.Transform(Vector3.UnitZ, plane.Track.At(time).Rotation),
            Chain = call is ChainMissileRemote ? payload : "",
        };
        TellOthers(seat, call.Pack(writer), surely: true);
    }

    /// <summary>
    /// Whether a plane can have launched something from a place. If its connection was interrupted, it may have been elsewhere than the other players saw it.
    /// </summary>
    bool WasThere(Flier plane, Vector3 place, double time) =>
        plane.Track.Nearest(place, now - SeenBehind, now) < NearEnough || plane.WasUnseenAt(place, plane.WhenOf(time, now), now);

    /// <summary>The missile that a payload describes, or null if the plane does not carry it or the payload's values are better than the real ones.</summary>
    static MissileNumbers? ArmOf(Flier plane, string payload)
    {
        const float Margin = 1.1f;
        try
        {
            using JsonDocument shot = JsonDocument.Parse(payload);
            using JsonDocument record = JsonDocument.Parse(shot.RootElement.GetProperty("misPro").GetString()!);
            float Of(string name) => record.RootElement.GetProperty(name).GetSingle();
            // a record can raise a value by a share, which the games add, too
            float Whole(string name) => Of(name) * (1f + (record.RootElement.TryGetProperty(name + "AddPer", out JsonElement more) ? more.GetSingle() : 0f));
            return plane.Numbers.Missiles.GetValueOrDefault(record.RootElement.GetProperty("id").GetString()!) is { } own
                && Of("speed") <= own.Speed * Margin && Of("acc") <= own.Acceleration * Margin && Whole("rotAnglePerSec") <= own.Turn * Margin
                && Whole("limitAngle") <= own.Limit * Margin && Of("survivalTime") <= own.Life * Margin ? own : null;
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or ArgumentNullException)
        {
            return null;
        }
    }

    /// <summary>Handles a report about a missile. Both the shooter's and the target's machine send them; the first report of a hit decides.</summary>
    /// <param name="time">time of the event, according to the report</param>
    void Judge(Seat seat, bool hit, bool fromShooter, int missile, int targetView, int kind, int armory, Vector3 place, double time, ChainMissileHit? chain)
    {
        if (armory != 0)
        {
            if (hit)
                HoldHits(seat, missile, targetView, isMissile: true, armory);
            return;
        }
        // reports from before a chain missile's last jump come too late
        if (!shots.TryGetValue(missile, out Shot? shot) || shot.IsOver || shot.IsEvaded || chain is not null && chain.chainedCount != shot.Jumped)
            return;
        Seat? struck = PlaneOf(targetView) is { } plane ? PilotOf(plane) : drones.Find(drone => drone.View == targetView)?.Owner;
        if ((fromShooter ? PilotOf(shot) : struck) != seat)
        {
            // no player flies a stronghold, so the shooter's machine reports for both
            if (kind != TargetKind.Hold)
                Suspect(seat);
            return;
        }
        if (!hit)
        {
            // only the machine of the chased pilot can know that the missile was evaded
            if (fromShooter)
                shot.IsOver = chain is not null;
            else if (shot.Target == targetView && PlaneOf(targetView) is { } chased)
                shot.Lost ??= chased.WhenOf(time, now);
            return;
        }
        if (!Reaches(shot, place))
            return;
        if (kind != TargetKind.Plane)
            Land(shot, kind, targetView, place);
        else if (Target(shot.Shooter, targetView, place) is { } victim)
            Touches(shot, victim, isSure: struck == seat);
    }

    Seat? PilotOf(Shot shot) => PilotOf(shot.Shooter, shot.Shooter.Who);

    /// <summary>Whether the missile can have reached a place by now without turning further than its kind can.</summary>
    bool Reaches(Shot shot, Vector3 place)
    {
        Vector3 way = place - shot.From;
        float distance = way.Length(), seconds = (float)(now - shot.Since);
        float widest = MathF.Min(shot.Numbers.Limit + WidestAim, 180f) * MathF.PI / 180f;
        bool reaches = seconds < shot.Numbers.Life * 1.2f + SeenBehind && distance < shot.Numbers.TopSpeed * seconds + NearEnough
            && (distance < 3 * NearEnough || shot.Ahead is not { } ahead || Vector3.Dot(way / distance, ahead) > MathF.Cos(widest));
        if (!reaches)
            Suspect(PilotOf(shot) ?? shot.Shooter);
        return reaches;
    }

    static float Damage(Shot shot) => shot.Numbers.Damage * shot.Shooter.Fury * MathF.Max(1f - shot.Numbers.JumpLoss * shot.Jumped, 0f);

    static MissileHitResult Result(Shot shot, int targetView, float felt) => new()
    {
        hit = true, damage = felt, missileViewId = shot.View, targetViewId = targetView, attackerId = shot.Shooter.Who.User,
    };

    /// <summary>Applies a missile's hit on a stronghold or a drone. The players see an area missile explode only when the room says so.</summary>
    void Land(Shot shot, int kind, int targetView, Vector3 place)
    {
        shot.IsOver = true;
        if (shot.Numbers.Range > 0)
            Burst(shot, place, null);
        Strike(shot.Shooter, kind, targetView, Damage(shot), felt => Result(shot, targetView, felt));
    }

    /// <summary>Applies a missile's hit on a plane. The hit has passed all checks.</summary>
    void Land(Shot shot, Flier victim)
    {
        float damage = Damage(shot) * victim.MissileShare;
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
            Strike(shot.Shooter, victim, damage, felt => Result(shot, victim.View, felt));
        }
    }

    /// <summary>Sends a chain missile on to the nearest enemy in range, if it has jumps left.</summary>
    void Jump(Shot shot, Flier victim, float damage)
    {
        Vector3 place = victim.Track.At(now).Position;
        Flier? next = shot.Jumped >= shot.Numbers.Jumps ? null : Planes
            .Where(plane => plane != victim && plane.Seat.Who.Camp != shot.Shooter.Who.Camp
                && Vector3.Distance(plane.Track.At(now).Position, place) < shot.Numbers.JumpRange)
            .MinBy(plane => Vector3.Distance(plane.Track.At(now).Position, place));
        shot.Jumped++;
        shot.IsOver = next is null;
        // the players see the victim with a delay, so for them the jump began a moment ago
        (shot.Target, shot.From, shot.Since, shot.Ahead) = (next?.View ?? 0, place, now - LateNews / 2, null);
        TellAll(new ChainMissileHitResult
        {
            hit = true, damage = damage, missileViewId = shot.View, targetViewId = victim.View, attackerId = shot.Shooter.Who.User, missileEnds = next is null,
            chainData = next is null ? "" : shot.Chain, nextTargetViewId = next?.View ?? 0, chainedCount = shot.Jumped, hopPos = place,
        });
    }

    /// <summary>Handles the shooter's report that an area missile has exploded. A hit that is still in doubt comes first.</summary>
    void Judge(Seat seat, RangeMissileBomb bomb)
    {
        if (!shots.TryGetValue(bomb.missileViewId, out Shot? shot) || shot.IsOver || PilotOf(shot) != seat || !bomb.inWater && !Reaches(shot, bomb.bombPos))
            return;
        if (touches.Exists(touch => touch.Shot == shot))
            shot.Bomb ??= bomb;
        else
            Explode(shot, bomb);
    }

    void Explode(Shot shot, RangeMissileBomb bomb)
    {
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
}
