namespace Saltwing.Battle;

/// <summary>A program that plays a battle as a person would: goes for what is marked, else for the nearest; dives at what stands on the ground and
/// pulls up in time; turns away from missiles. It gives the same orders as a person at the keys.</summary>
public sealed partial class Pilot(Skill skill)
{
    const float FullStickAngle = 25f, GunCone = 4f, GroundCone = 2.5f;

    /// <summary>From farther away he would only heat his cannon.</summary>
    const float GunRange = 1100f;

    /// <summary>His aim wanders less on what stands: to this share.</summary>
    const float Steadier = 0.4f;

    /// <summary>Where he turns away from something on the ground, which needs more room than a plane.</summary>
    const float DiveEnd = 200f;

    /// <summary>How far he flies past something on the ground before he comes back, and how high.</summary>
    const float RunUp = 1500f, RunHeight = 450f, Beside = 700f;

    /// <summary>Units above the ground that he keeps, looking so many seconds ahead.</summary>
    const float Clearance = 60f, MineClearance = 150f;
    static readonly float[] lookSeconds = [0.5f, 1.1f, 2f, 3f];

    /// <summary>A slow pilot knows it, and pulls up earlier: by so much of his delay.</summary>
    const float Slower = 1.3f;

    /// <summary>A dive is short, and he knows when it has to end.</summary>
    const int DiveLook = 2;

    /// <summary>He stays high until he is so near, then dives.</summary>
    const float DiveFrom = 1050f;

    /// <summary>A slow pilot takes a longer run: so far for a second of delay.</summary>
    const float Earlier = 1600f;

    /// <summary>Without a target he flies level, at this height.</summary>
    const float CruiseHeight = 1100f;

    /// <summary>Places that are taken by staying: how he circles there.</summary>
    const float CircleRadius = 330f, CircleHeight = 320f;

    /// <summary>Without a target he flies so far ahead of the friend whom he guards.</summary>
    const float Escort = 1200f;

    /// <summary>Straight on is a place so far before his nose.</summary>
    const float StraightOn = 900f;

    readonly Queue<(double Time, Vector2 Stick)> hands = [];
    Vector2 held;
    UnitWrap? target;
    (UnitWrap? Unit, Vector3 Place, double Time) seen;
    Vector3 motion;
    double breakUntil, nextMissile;
    float breakSide = 1f;
    bool leaving;

    /// <summary>Until then he looks for his target, and flies on.</summary>
    double foundAt;

    /// <summary>What he makes of the missile that comes just now.</summary>
    bool wasChased, heeds, answers;

    /// <summary>His aim wanders from then on, the same way however long the world ran before.</summary>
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
            // always to the same side: a pilot who turns back flies on straight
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
        // a flying boat is as slow as what stands, and planes cannot turn inside it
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

    /// <summary>Without an enemy: what the mission wants him to reach, the friend whom it is about, or straight on.</summary>
    static Vector3 NextPlace(SceneObject self) => PlacesToReach.Next is { } place ? place.Position with { Y = CruiseHeight }
        : Ward is { } friend ? friend.Object.Position + friend.Object.Forward * Escort + Vector3.UnitY * RunHeight
        : Ahead(self, CruiseHeight);

    static Vector3 Ahead(SceneObject self, float height) => (self.Position + self.Forward * StraightOn) with { Y = height };

    /// <summary>Stays with one enemy until he is gone; marked ones come first.</summary>
    UnitWrap? Choose(MyPlaneBehaviour plane)
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList.FindAll(static e => IsPlace(e) || e.targetManager is { CanBeAttacked: true });
        // he does not circle over a place while planes are after him
        bool goals = enemies.Exists(static e => e.unitAction.isGoal && !IsPlace(e)) || enemies.TrueForAll(IsPlace);
        if (target.Exists() && enemies.Contains(target) && (!goals || target.unitAction.isGoal))
            return target;
        leaving = false;
        return enemies.Where(e => !goals || e.unitAction.isGoal).MinBy(e => Vector3.DistanceSquared(e.Object.Position, plane.Object.Position));
    }

    /// <summary>The friend whom the mission is about.</summary>
    static UnitWrap? Ward => FightUnitsInfo.Instance.friendUnitMangerList.FindLast(static friend => friend.unitAction.isGoal);

    /// <summary>Sees how his target moves.</summary>
    void Watch(double now)
    {
        if (target.Exists())
            motion = target == seen.Unit && now > seen.Time
                ? (target.Object.Position - seen.Place) / (float)(now - seen.Time)
                : target.Object.Forward * target.Speed();
        seen = (target, target.Exists() ? target.Object.Position : default, now);
    }

    /// <summary>He pushes the stick by how far the target is off his nose, so he would never reach one that keeps turning. This is how far it gets
    /// away to the side while he turns to it.</summary>
    Vector3 PullAhead(MyPlaneBehaviour plane, Vector3 way)
    {
        Vector3 drift = motion - plane.Object.Forward * plane.Speed(), ahead = Space.Normal(way);
        return (drift - ahead * Vector3.Dot(drift, ahead)) * (FullStickAngle / plane.planeProperty.RotateSpeed);
    }

    static bool OnGround(UnitWrap unit) => unit.unitAction.unitType is not (UnitType.AIPlane or UnitType.RemotePlayerPlane);

    static bool Near(SceneObject self, Vector3 place, float distance) => ((self.Position - place) with { Y = 0f }).Length() < distance;

    /// <summary>It is taken by staying above it.</summary>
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

    /// <summary>He makes up his mind once about each missile.</summary>
    bool Heeds(MyPlaneBehaviour plane)
    {
        bool chased = Chased(plane);
        if (chased && !wasChased)
            (heeds, answers) = (Rolls(skill.Heed), Rolls(skill.Answer));
        wasChased = chased;
        return chased && heeds;

        bool Rolls(float share) => share >= 1f || plane.World.Chance.Value < share;
    }

    /// <summary>After a dive he flies on for a while, so that the next one is long enough.</summary>
    bool Leaves(SceneObject self, Vector3 aim, float distance)
    {
        // who circles close by never gets his nose on it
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

    /// <summary>What he wants reaches the stick a little later.</summary>
    Vector2 Hands(Vector2 stick, double now)
    {
        if (skill.Delay <= 0f)
            return stick;
        hands.Enqueue((now + skill.Delay, stick));
        while (hands.TryPeek(out (double Time, Vector2 Stick) next) && next.Time <= now)
            held = hands.Dequeue().Stick;
        return held;
    }

    /// <summary>The plane answers to the square of the stick.</summary>
    static float Push(float share) => MathF.CopySign(MathF.Sqrt(MathF.Min(MathF.Abs(share), 1f)), share);
}
