namespace Saltwing.Rehearsal;

/// <summary>
/// Measures the performance of planes and weapons. Each method flies a plane and returns one number, which is higher when the plane is better.
/// </summary>
static partial class Gauges
{
    /// <summary>Longest wait for a missile of an enemy, in seconds. An enemy that has not launched one by then never will.</summary>
    const float PatientHunter = 240f;

    /// <summary>Turn rate with the stick fully to one side, in degrees a second.</summary>
    public static float Turn(Fit fit) => Circle(fit).Angle;

    /// <summary>Radius of this turn in metres.</summary>
    public static float Radius(Fit fit) => Circle(fit) is var (angle, way) ? way / (angle * Space.ToRadians) : 0f;

    public static float Cruise(Fit fit)
    {
        using var flight = new TestFlight(fit);
        flight.Act();
        flight.Fly(2f);
        return flight.Plane.Speed();
    }

    /// <summary>How fast the plane gets close to its top speed: 1 divided by the seconds.</summary>
    public static float Acceleration(Fit fit)
    {
        using var flight = new TestFlight(fit);
        float aim = float.Lerp(flight.Plane.Speed(), flight.Own.MaxSpeed, 0.95f);
        Skirmish.Order(static now => now with { Speed = SpeedCtrlType.up });
        return 1f / flight.Until(() => flight.Plane.Speed() >= aim);
    }

    /// <summary>Damage that the whole hull can take, calculated from the effect of one hit.</summary>
    public static float Armour(Fit fit)
    {
        using var flight = new TestFlight(fit);
        const float Hit = 100f;
        flight.Plane.Damage("", Hit, DamageSource.Cannon, false);
        return Hit / (1f - flight.Plane.HpPercent());
    }

    /// <summary>Seconds for which the energy lasts during a boost.</summary>
    public static float Boost(Fit fit)
    {
        using var flight = new TestFlight(fit);
        bool empty = false;
        flight.Plane.Listen(Constant.MSG_UpSpeedOutOfEnergy, () => empty = true);
        Skirmish.Order(static now => now with { Speed = SpeedCtrlType.up });
        return flight.Until(() => empty);
    }

    /// <summary>Energy that is recovered per second.</summary>
    public static float Recovery(Fit fit)
    {
        using var flight = new TestFlight(fit);
        flight.Own.Energy = 0f;
        flight.Fly(5f);
        return flight.Own.Energy / 5f;
    }

    public static float MissileDamage(Fit fit)
    {
        using var flight = new TestFlight(fit);
        UnitWrap target = flight.Tow(new(0f, 0f, 700f));
        flight.Until(() => flight.Plane.targetLockerManager.GetAirTargets() is { Count: > 0 });
        Skirmish.Order(static now => now with { Missiles = now.Missiles + 1 });
        flight.Fly(6f);
        return TestFlight.Endless - target.unitAction.unitProperty.Hp;
    }

    /// <summary>Missiles reloaded per second.</summary>
    public static float Reload(Fit fit)
    {
        using var flight = new TestFlight(fit);
        Skirmish.Order(static now => now with { Missiles = now.Missiles + 1 });
        flight.Fly(0.1f);
        return 1f / flight.Until(() => flight.Plane.readyMissiles == flight.Plane.Arms.Missiles.Magazine.Capacity);
    }

    /// <summary>Distance at which missiles begin to lock an approaching plane, in metres.</summary>
    public static float LockRange(Fit fit)
    {
        using var flight = new TestFlight(fit);
        float distance = 5000f;
        UnitWrap target = flight.Tow(new(0f, 0f, distance));
        flight.Until(() =>
        {
            flight.Move(target, new(0f, 0f, distance -= 5f));
            return target.targetManager!.GetLockState() != MisLockState.unlock;
        });
        return distance;
    }

    /// <summary>Locks per second.</summary>
    public static float LockSpeed(Fit fit)
    {
        using var flight = new TestFlight(fit);
        UnitWrap target = flight.Tow(new(0f, 0f, 700f));
        flight.Until(() => target.targetManager!.GetLockState() == MisLockState.locking);
        return 1f / flight.Until(() => target.targetManager!.GetLockState() == MisLockState.locked);
    }

    /// <summary>Turn rate of a missile in degrees a second.</summary>
    public static float MissileTurn(Fit fit)
    {
        using var flight = new TestFlight(fit);
        UnitWrap target = flight.Tow(new(900f, 0f, 300f));
        SceneObject missile = flight.Plane.MissileFire_Base(target.Object, flight.Plane.Object, flight.Plane.Speed()).Object;
        Vector3 last = missile.Forward;
        float most = 0f;
        flight.Fly(1f, () => most = MathF.Max(most, Space.Angle(last, last = missile.Forward)));
        return most / Skirmish.Frame;
    }

    public static float MissileSpeed(Fit fit)
    {
        using var flight = new TestFlight(fit);
        MisBehaviorWrap missile = flight.Plane.MissileFire_Base(null, flight.Plane.Object, flight.Plane.Speed());
        float most = 0f;
        flight.Fly(3f, () => most = MathF.Max(most, missile.missileBase.nowSpeed));
        return most;
    }

    /// <summary>Damage of one round.</summary>
    public static float CannonDamage(Fit fit) => Shots(fit, new(0f, 0f, 200f)) is var (_, hits, damage) ? damage / hits : 0f;

    /// <summary>Share of rounds that hit a plane although the nose points some metres beside it.</summary>
    public static float Width(Fit fit) => Shots(fit, new(41f, 0f, 200f)) is var (rounds, hits, _) ? (float)hits / rounds : 0f;

    /// <summary>Largest distance at which rounds hit, in metres.</summary>
    public static float CannonRange(Fit fit) => Farthest(distance => Shots(fit, new(0f, 0f, distance)).Hits > 0);

    /// <summary>Rounds per second.</summary>
    public static float FireRate(Fit fit) => Shots(fit, new(0f, 0f, 200f)).Rounds / Burst(fit);

    /// <summary>Damage per second while the cannon fires.</summary>
    public static float Firepower(Fit fit) => CannonDamage(fit) * FireRate(fit);

    /// <summary>Seconds of continuous fire before the cannon overheats.</summary>
    public static float Burst(Fit fit) => Heat(fit).Fires;

    public static float Cooling(Fit fit) => 1f / Heat(fit).Cools;

    /// <summary>Share of the time in which the cannon fires while the trigger is held.</summary>
    public static float Endurance(Fit fit) => Heat(fit) is var (fires, cools) ? fires / (fires + cools) : 0f;

    /// <summary>Largest distance from which an enemy launches a missile at the plane, in metres.</summary>
    public static float Sight(Fit fit) => Farthest(distance =>
    {
        using var flight = new TestFlight(fit);
        int launched = 0;
        flight.Plane.Listen<MissileLaunched>(_ => launched++);
        UnitWrap hunter = flight.AddPlane(4, Camps.Red, flight.Plane.Object.ToWorld(new(0f, 0f, -distance)));
        flight.Until(() =>
        {
            hunter.Object.SetPose(flight.Plane.Object.ToWorld(new(0f, 0f, -distance)), flight.Plane.Object.Rotation);
            return launched > 0;
        }, PatientHunter);
        return launched > 0;
    });

    static (float Angle, float Way) Circle(Fit fit)
    {
        const float Seconds = 2f;
        using var flight = new TestFlight(fit);
        flight.Act();
        flight.Fly(3f);
        Skirmish.Order(static now => now with { Stick = Vector2.UnitX });
        flight.Fly(2f);
        SceneObject plane = flight.Plane.Object;
        (Vector3 nose, Vector3 place, float angle, float way) = (plane.Forward, plane.Position, 0f, 0f);
        flight.Fly(Seconds, () =>
        {
            angle += Space.Angle(nose, nose = plane.Forward);
            way += Vector3.Distance(place, place = plane.Position);
        });
        return (angle / Seconds, way / Seconds);
    }

    /// <summary>Fires one full burst at a plane.</summary>
    static (int Rounds, int Hits, float Damage) Shots(Fit fit, Vector3 target)
    {
        using var flight = new TestFlight(fit);
        UnitWrap enemy = flight.Tow(target);
        int rounds = 0, hits = 0;
        flight.Plane.Listen<RoundFired>(_ => rounds++);
        flight.Plane.Listen<RoundHit>(_ => hits++);
        Skirmish.Order(static now => now with { Cannon = true });
        flight.Fly(0.1f);
        flight.Until(() => !flight.Plane.Fires);
        Skirmish.Order(static now => now with { Cannon = false });
        flight.Fly(2f);
        return (rounds, hits, TestFlight.Endless - enemy.unitAction.unitProperty.Hp);
    }

    static (float Fires, float Cools) Heat(Fit fit)
    {
        using var flight = new TestFlight(fit);
        Skirmish.Order(static now => now with { Cannon = true });
        flight.Until(() => flight.Plane.Fires);
        return (flight.Until(() => !flight.Plane.Fires), flight.Until(() => flight.Plane.Fires));
    }

    static float Farthest(Func<float, bool> reaches)
    {
        (float near, float far) = (0f, 5000f);
        while (far - near > 5f)
        {
            float middle = (near + far) / 2f;
            (near, far) = reaches(middle) ? (middle, far) : (near, middle);
        }
        return near;
    }
}
