namespace Saltwing.Battle;

/// <summary>A program that plays a battle as a person would. It attacks marked enemies first, then the nearest one; it dives at ground targets and
/// pulls up in time, and it turns away from missiles. It gives the same orders as a person at the keyboard.</summary>
public sealed partial class Pilot(Skill skill)
{
    const float FullStickAngle = 25f, GunCone = 4f, GroundCone = 2.5f;

    /// <summary>Range within which the pilot fires. From farther away he would only heat the cannon.</summary>
    const float GunRange = 1100f;

    /// <summary>Factor on the wander of the aim for targets on the ground.</summary>
    const float Steadier = 0.4f;

    /// <summary>Distance at which the pilot turns away from a target on the ground, which needs more room than a plane.</summary>
    const float DiveEnd = 200f;

    /// <summary>For targets on the ground: how far the pilot flies past before he comes back, the height of that flight, and how close a target
    /// beside him makes him fly on.</summary>
    const float RunUp = 1500f, RunHeight = 450f, Beside = 700f;

    /// <summary>Metres that the pilot keeps above the ground, and above mines. He checks the height at several times ahead.</summary>
    const float Clearance = 60f, MineClearance = 150f;
    static readonly float[] lookSeconds = [0.5f, 1.1f, 2f, 3f];

    /// <summary>Number of those times that count in a dive, because a dive is short and the pilot knows when it has to end.</summary>
    const int DiveLook = 2;

    /// <summary>Factor on the reaction time by which a slow pilot pulls up earlier.</summary>
    const float Slower = 1.3f;

    /// <summary>Distance at which the pilot begins to dive. Before that he stays high.</summary>
    const float DiveFrom = 1050f;

    /// <summary>Metres by which the run of a slow pilot is longer, for each second of reaction time.</summary>
    const float Earlier = 1600f;

    /// <summary>Height at which the pilot flies without a target.</summary>
    const float CruiseHeight = 1100f;

    /// <summary>Radius and height of the circle over a place that is captured by staying there.</summary>
    const float CircleRadius = 330f, CircleHeight = 320f;

    /// <summary>Metres that the pilot flies ahead of the friend he protects while there is no target.</summary>
    const float Escort = 1200f;

    /// <summary>Distance of the point that the pilot steers at to fly straight on.</summary>
    const float StraightOn = 900f;

    readonly Queue<(double Time, Vector2 Stick)> hands = [];
    Vector2 held;
    UnitWrap? target;
    (UnitWrap? Unit, Vector3 Place, double Time) seen;
    Vector3 motion;
    double breakUntil, nextMissile;
    float breakSide = 1f;
    bool leaving;

    /// <summary>Time at which the pilot has found his new target. Until then he flies straight on.</summary>
    double foundAt;

    /// <summary>Whether a missile chased the plane in the last frame, whether the pilot reacts to it, and whether he uses a weapon against it.</summary>
    bool wasChased, heeds, answers;

    /// <summary>Start time of the wander of the aim, so that it does not depend on how long the world has been running.</summary>
    public double Began { get; init; }

    public string Target => target.Exists() ? $"{target.unitAction.specificType} {target.Object.Position:0}" : "nobody";

    public PilotOrders Decide(MyPlaneBehaviour plane, PilotOrders before)
    {
        PilotOrders wanted = Think(plane, before);
        return wanted with { Stick = Hands(wanted.Stick, plane.Clock.Time) };
    }

    PilotOrders Think(MyPlaneBehaviour plane, PilotOrders before)
    {
        double now = plane.Clock.Time;
        PilotOrders orders = before with { Cannon = false, Speed = SpeedCtrlType.none };
        SceneObject self = plane.Object;
        UnitWrap? last = target;
        target = Choose(plane);
        if (target != last && target.Exists())
            foundAt = now + skill.Search * (Vector3.Dot(self.Forward, target.Object.Position - self.Position) < 0f ? 2f : 1f);
        Watch(now);
        bool dives = target.Exists() && OnGround(target) && Near(self, target.Object.Position, DiveFrom + Earlier * skill.Delay);
        if (WillCrash(plane, dives))
            return orders with { Stick = new(0f, -1f) };
        if (Avoid(plane) is { } around)
            return orders with { Stick = around };
        if (now < breakUntil)
            return orders with { Stick = new(breakSide, -0.45f) };
        if (Heeds(plane))
        {
            // always turn to the same side, because turns to both sides would add up to straight flight
            if (answers && plane.Arms.Wanted(chased: true, prey: false) is > 0 and int escape)
                orders = orders.Take(escape);
            if (skill.Dodges)
                return orders with { Stick = new(breakSide, -0.1f) };
        }
        if (!target.Exists())
            return Errand(self.Position) is { } errand ? Run(errand, plane, orders, now) : orders with { Stick = Steer(self, NextPlace(self)) };
        if (now < foundAt)
            return orders with { Stick = Steer(self, Ahead(self, self.Position.Y)) };
        if (IsPlace(target))
            return orders with { Stick = Steer(self, Circle(self, target.Object.Position)), Speed = SpeedCtrlType.down };
        bool flies = !OnGround(target);
        Vector3 aim = target.Object.Position + motion * skill.Lead * (Vector3.Distance(target.Object.Position, self.Position) / plane.cannonProperty.speed);
        float distance = Vector3.Distance(aim, self.Position);
        if (flies && distance < skill.Closest && Vector3.Dot(aim - self.Position, self.Forward) > 0f)
        {
            (breakUntil, breakSide) = (now + 0.6f, -breakSide);
            return orders with { Stick = new(breakSide, -1f) };
        }
        // a flying boat is attacked in runs like a ground target, because it is nearly as slow and too large for a turning fight
        if ((!flies || target.unitAction is SiteBehaviour) && Leaves(self, aim, distance))
            return orders with { Stick = Steer(self, PastIt(self, aim)) };
        if (!flies && !dives)
            aim.Y += RunHeight;
        float wander = flies ? skill.Wobble : skill.Wobble * Steadier;
        Vector3 way = aim - self.Position;
        if (flies && skill.KeepsUp)
            way += PullAhead(plane, way);
        double flown = now - Began;
        Vector3 course = Space.Rotate(Space.Euler(wander * (float)Math.Sin(flown * 1.9), wander * (float)Math.Sin(flown * 2.7), 0f), way);
        bool aimed = distance < MathF.Min(plane.cannonProperty.fireRange * 1.1f, GunRange)
            && Space.Angle(self.Forward, aim - self.Position) < (flies ? GunCone : GroundCone) + wander * 0.5f;
        bool locked = plane.targetLockerManager.GetAirTargets() is { Count: > 0 };
        Arm hand = plane.Arms.InHand;
        bool fires = skill.UsesMissiles && now >= nextMissile && hand.Magazine.Ready > 0 && (hand.NeedsLock ? locked : aimed);
        if (fires)
            nextMissile = now + skill.Pause;
        else if (plane.Arms.Wanted(chased: false, aimed || locked) is >= 0 and int weapon)
            orders = orders.Take(weapon);
        return orders with
        {
            Stick = Steer(self, self.Position + course),
            Cannon = aimed && skill.UsesCannon,
            Missiles = before.Missiles + (fires ? 1 : 0),
        };
    }

    /// <summary>Destination of the pilot without an enemy: the next place of the mission, the friend that it is about, or straight on.</summary>
    static Vector3 NextPlace(SceneObject self) => PlacesToReach.Next is { } place ? place.Position with { Y = CruiseHeight }
        : Ward is { } friend ? friend.Object.Position + friend.Object.Forward * Escort + Vector3.UnitY * RunHeight
        : Ahead(self, CruiseHeight);

    static Vector3 Ahead(SceneObject self, float height) => (self.Position + self.Forward * StraightOn) with { Y = height };

    /// <summary>Keeps the current target until it is gone. Marked enemies come first.</summary>
    UnitWrap? Choose(MyPlaneBehaviour plane)
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList.FindAll(static e => IsPlace(e) || e.targetManager is { CanBeAttacked: true });
        // a place to be captured does not come first while planes attack the pilot
        bool goals = enemies.Exists(static e => e.unitAction.isGoal && !IsPlace(e)) || enemies.TrueForAll(IsPlace);
        if (target.Exists() && enemies.Contains(target) && (!goals || target.unitAction.isGoal))
            return target;
        leaving = false;
        return enemies.Where(e => !goals || e.unitAction.isGoal).MinBy(e => Vector3.DistanceSquared(e.Object.Position, plane.Object.Position));
    }

    /// <summary>The friendly unit that the mission is about.</summary>
    static UnitWrap? Ward => FightUnitsInfo.Instance.friendUnitMangerList.FindLast(static friend => friend.unitAction.isGoal);

    /// <summary>Measures the velocity of the target.</summary>
    void Watch(double now)
    {
        if (target.Exists())
            motion = target == seen.Unit && now > seen.Time
                ? (target.Object.Position - seen.Place) / (float)(now - seen.Time)
                : target.Object.Forward * target.Speed();
        seen = (target, target.Exists() ? target.Object.Position : default, now);
    }

    /// <summary>Correction for a target that keeps turning: the distance that it gets away to the side while the pilot turns towards it. Without this
    /// he would never catch up with it, because his stick depends on the angle to the target.</summary>
    Vector3 PullAhead(MyPlaneBehaviour plane, Vector3 way)
    {
        Vector3 drift = motion - plane.Object.Forward * plane.Speed(), ahead = Space.Normal(way);
        return (drift - ahead * Vector3.Dot(drift, ahead)) * (FullStickAngle / plane.planeProperty.RotateSpeed);
    }

    static bool OnGround(UnitWrap unit) => unit.unitAction.unitType is not (UnitType.AIPlane or UnitType.RemotePlayerPlane);

    static bool Near(SceneObject self, Vector3 place, float distance) => ((self.Position - place) with { Y = 0f }).Length() < distance;

    /// <summary>True for a place that is captured by staying above it.</summary>
    static bool IsPlace(UnitWrap unit) => unit.unitAction.specificType == UnitSpecificType.Stronghold;

    bool WillCrash(MyPlaneBehaviour plane, bool dives)
    {
        Vector3 place = plane.Object.Position, way = plane.Object.Forward * plane.Speed();
        foreach (float seconds in dives ? lookSeconds.AsSpan(0, DiveLook) : lookSeconds)
        {
            Vector3 there = place + way * (seconds + skill.Delay * Slower);
            if (there.Y < Ground.HeightAt(there.X, there.Z) + (target is { unitAction.specificType: UnitSpecificType.LandMine } ? MineClearance : Clearance))
                return true;
        }
        return false;
    }

    bool Chased(MyPlaneBehaviour plane) => FightMgr.Inst!.MissilesOf(plane.camp == Camps.Red ? Camps.Blue : Camps.Red)
        .Exists(m => m.target == plane.Object && Vector3.DistanceSquared(m.misObj.Position, plane.Object.Position) < skill.Alert * skill.Alert);

    /// <summary>Whether the pilot reacts to a missile that chases him. He decides once for each missile.</summary>
    bool Heeds(MyPlaneBehaviour plane)
    {
        bool chased = Chased(plane);
        if (chased && !wasChased)
            (heeds, answers) = (Rolls(skill.Heed), Rolls(skill.Answer));
        wasChased = chased;
        return chased && heeds;

        bool Rolls(float share) => share >= 1f || plane.World.Chance.Value < share;
    }

    /// <summary>True while the pilot flies on after a dive, so that the next run is long enough.</summary>
    bool Leaves(SceneObject self, Vector3 aim, float distance)
    {
        // a pilot who circles close to the target would never point his nose at it
        if (distance < DiveEnd || (distance < Beside && Space.Angle(self.Forward, aim - self.Position) > 60f))
            leaving = true;
        else if (distance > RunUp + 1.5f * Earlier * skill.Delay)
            leaving = false;
        return leaving;
    }

    Vector3 PastIt(SceneObject self, Vector3 aim)
    {
        Vector3 away = Space.Normal((self.Forward with { Y = 0f }) + Space.Normal((self.Position - aim) with { Y = 0f }) * 0.5f);
        Vector3 there = self.Position + away * 800f;
        return there with { Y = MathF.Max(Ground.HeightAt(there.X, there.Z), aim.Y) + RunHeight };
    }

    static Vector3 Circle(SceneObject self, Vector3 middle)
    {
        Vector3 off = (self.Position - middle) with { Y = 0f };
        float distance = off.Length();
        if (distance > CircleRadius * 2.5f)
            return middle + Vector3.UnitY * CircleHeight;
        Vector3 outward = Space.Normal(off), around = new(outward.Z, 0f, -outward.X);
        Vector3 aim = self.Position + around * 200f + outward * (CircleRadius - distance);
        return aim with { Y = middle.Y + CircleHeight };
    }

    Vector2 Steer(SceneObject self, Vector3 aim)
    {
        Vector3 side = self.ToLocal(aim);
        float yaw = MathF.Atan2(side.X, side.Z) * Space.ToDegrees;
        float pitch = MathF.Atan2(side.Y, new Vector2(side.X, side.Z).Length()) * Space.ToDegrees;
        return new Vector2(Push(yaw / FullStickAngle), Push(-pitch / FullStickAngle)) * skill.Push;
    }

    /// <summary>Delays the stick by the reaction time of the pilot.</summary>
    Vector2 Hands(Vector2 stick, double now)
    {
        if (skill.Delay <= 0f)
            return stick;
        hands.Enqueue((now + skill.Delay, stick));
        while (hands.TryPeek(out (double Time, Vector2 Stick) next) && next.Time <= now)
            held = hands.Dequeue().Stick;
        return held;
    }

    /// <summary>Stick deflection for a share of the full effect. The plane responds to the square of the deflection.</summary>
    static float Push(float share) => MathF.CopySign(MathF.Sqrt(MathF.Min(MathF.Abs(share), 1f)), share);
}
