/*
 * Keeps each drone from the pilot's order until it bursts. Drop checks the order and adds the
 * drone, LeadDrones gives it a target once it has loaded, and Burst removes it and deals the
 * damage. Burst is reached in three ways: the owner's machine reports an explosion, the time in
 * Until runs out, or Hp falls to zero. The room sends no positions during the flight; PlaceOf
 * works them out from the launch place and the time.
 */
using System.Globalization;
using System.Numerics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>Drones: launched by planes, controlled by the room.</summary>
public sealed partial class Room
{
    /// <param name="Place">where the drone was launched</param>
    sealed record Drone(int View, Seat Owner, DroneNumbers Numbers, Vector3 Place, double Since)
    {
        public double Ready => Since + Numbers.LoadTime;
        public Flier? Prey { get; set; }
        /// <summary>
        /// Ends the search at first; Lead replaces it with the end of the chase. With 2 s to load
        /// and 10 s to seek, a drone launched at 100 lasts until 112, but one that finds prey at
        /// 105 and tracks for 8 s lasts until 113.
        /// </summary>
        public double Until { get; set; } = Since + Numbers.LoadTime + Numbers.SeekTime;
        public float Hp { get; set; } = Numbers.Hp;
    }

    readonly List<Drone> drones = [];

    void Drop(Seat seat, CreateSpecialUAVSend order)
    {
        // Take stands last, so an order that fails an earlier check never reaches it.
        if (seat.Plane is not { } plane || plane.Numbers.Drone is not { } numbers || numbers.Id != order.configId || !Numbers(seat, order.viewId)
            || !WasThere(plane, order.position, order.serverTime) || !plane.Drones.Take(now))
        {
            Suspect(seat);
            return;
        }
        // a delayed order is carried out where the plane is now
        Vector3 place = plane.Track.Nearest(order.position, now - SeenBehind, now) < NearEnough ? order.position : plane.Track.Last.Position;
        var drone = new Drone(order.viewId, seat, numbers, place, now);
        drones.Add(drone);
        TellAll(Launched(drone));
    }

    CreateSpecialUAVResult Launched(Drone drone) => new()
    {
        position = PlaceOf(drone), userId = drone.Owner.Who.User, configId = drone.Numbers.Id, viewId = drone.View, hp = drone.Hp, maxHp = drone.Numbers.Hp,
        startTime = drone.Since, loadingTime = drone.Numbers.LoadTime,
    };

    /// <summary>Where a drone is by now: it waits where it was launched until it has a target, and then flies straight at it.</summary>
    Vector3 PlaceOf(Drone drone)
    {
        if (drone.Prey is not { } prey)
            return drone.Place;
        Vector3 way = prey.Track.At(now).Position - drone.Place;
        // Lead set Until to its own time plus TrackTime, so this subtraction gives the seconds
        // since the chase began.
        double seconds = now - (drone.Until - drone.Numbers.TrackTime);
        // At speed 100, after 3 s, with the prey 600 away, the share is 0.5. The cap of 1 stops
        // the drone at its prey, and the minimum of 1 avoids dividing by zero.
        return drone.Place + way * (float)Math.Min(drone.Numbers.Speed * seconds / Math.Max(way.Length(), 1f), 1);
    }

    SpecialUAVTrack Tracks(Drone drone, Flier prey) =>
        new() { uavViewId = drone.View, targetViewId = prey.View, startTime = now, speed = drone.Numbers.Speed };

    /// <summary>Tells a player who joins or returns about the drones that are there already.</summary>
    void TellOfDrones(Seat seat)
    {
        foreach (Drone drone in drones)
        {
            // Launched gives the present place and Tracks starts at the present time, so the
            // newcomer's drone flies on from where it is now.
            Tell(seat, Launched(drone));
            if (drone.Prey is { } prey)
                Tell(seat, Tracks(drone, prey));
        }
    }

    void LeadDrones()
    {
        // Burst removes from the list, which would break a loop over the list itself.
        foreach (Drone drone in drones.ToArray())
        {
            if (now > drone.Until)
                Burst(drone, [], []);
            else if (now >= drone.Ready && (drone.Prey is null || drone.Prey.Seat.Plane != drone.Prey))
                Lead(drone);
        }
    }

    void Lead(Drone drone)
    {
        // Measures from the launch place. MinBy gives null when no enemy can be seen; the drone
        // then keeps waiting and Until stays as it was.
        drone.Prey = Planes.Where(plane => plane.Seat.Who.Camp != drone.Owner.Who.Camp
            && plane.Invisible != Unseen).MinBy(plane => Vector3.Distance(plane.Track.At(now).Position, drone.Place));
        if (drone.Prey is not { } prey)
            return;
        drone.Until = now + drone.Numbers.TrackTime;
        TellAll(Tracks(drone, prey));
    }

    /// <summary>Handles the report of the owner's machine that a drone has exploded.</summary>
    void Judge(Seat seat, SpecialUAVTrackHit hit)
    {
        if (drones.Find(drone => drone.View == hit.uavViewId && drone.Owner == seat) is not { } drone)
            return;
        // At speed 100, 3 s after launch, the limit is 100 * 3.9 + 70 = 460 units from the launch
        // place.
        bool there = Vector3.Distance(hit.position, drone.Place) < drone.Numbers.Speed * (now - drone.Since + SeenBehind) + NearEnough;
        if (!there)
            Suspect(seat);
        // The prey must have been near the explosion, with tolerance, before anyone is hurt. The
        // damage itself reaches only enemies strictly within Range, so the prey may pass the first
        // test and still go unharmed.
        Flier[] hurt = !there || hit.inWater || drone.Prey is not { } prey
            || prey.Track.Nearest(hit.position, now - SeenBehind, now) > drone.Numbers.Range + NearEnough ? []
            : [.. Planes.Where(plane => plane.Seat.Who.Camp != seat.Who.Camp
                && plane.Track.Nearest(hit.position, now - SeenBehind, now) < drone.Numbers.Range)];
        // Even a refused report ends the drone, but without damage or a reported place.
        Burst(drone, hurt, [.. hurt.Select(_ => drone.Numbers.Damage * seat.Fury)], there ? hit : null);
    }

    void Hurt(Drone drone, float damage)
    {
        drone.Hp -= damage;
        if (drone.Hp <= 0f)
            Burst(drone, [], []);
    }

    /// <param name="seen">the report of the owner's machine; null when the room itself ends the drone</param>
    void Burst(Drone drone, Flier[] hurt, float[] damages, SpecialUAVTrackHit? seen = null)
    {
        drones.Remove(drone);
        TellAll(new SpecialUAVBomb
        {
            inWater = seen is { inWater: true }, noDamage = hurt.Length == 0, bombPos = seen?.position ?? default, uavViewId = drone.View,
            targetViewIds = [.. hurt.Select(plane => plane.View)], attackerId = drone.Owner.Who.User, damages = damages,
        });
        // Needs one damage for each plane, in the same order.
        for (int i = 0; i < hurt.Length; i++)
        {
            // The invariant culture keeps a decimal point in the text, as in 2.5, whatever the
            // server's language.
            if (drone.Numbers.SlowPercent > 0)
                TellAll(new PvpBuffer
                {
                    viewId = hurt[i].View, buffId = drone.Numbers.Slows, on = true,
                    param = string.Create(CultureInfo.InvariantCulture, $"{drone.Numbers.SlowPercent}|{drone.Numbers.SlowSeconds}"),
                });
            Hurt(hurt[i], drone.Owner, damages[i]);
        }
    }
}
