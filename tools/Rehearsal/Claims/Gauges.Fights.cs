namespace Saltwing.Rehearsal;

/// <summary>Measurements with enemies that shoot, and of special weapons and manoeuvres.</summary>
static partial class Gauges
{
    /// <summary>Distance of a missile in metres at which the display gives advice, and seconds before a hit in which only a manoeuvre helps.</summary>
    const float Warned = 800f, LastMoment = 1f;

    /// <summary>Number of planes that fly together as targets.</summary>
    public const int Group = 6;

    /// <summary>The plane's hit points after a minute.</summary>
    public static float Hull(Fit fit) => Later(fit, static plane => plane.planeProperty.Hp);

    public static float HullPercent(Fit fit) => Later(fit, static plane => 100f * plane.HpPercent());

    public static float Shield(Fit fit) => Later(fit, static plane => plane.planeProperty.Shield);

    /// <summary>The shield in percent of the full hit points.</summary>
    public static float ShieldPercent(Fit fit) => Later(fit, static plane => 100f * plane.planeProperty.Shield / plane.planeProperty.MaxHp);

    /// <summary>Number of planes that help the player.</summary>
    public static float Wingmen(Fit fit) =>
        Later(fit, static _ => FightUnitsInfo.Instance.friendUnitMangerList.Count(static unit => unit.unitAction.unitType == UnitType.AIPlane));

    /// <summary>Number of missiles above the usual capacity.</summary>
    public static float ExtraMissiles(Fit fit) => Later(fit, static plane => plane.readyMissiles - NormalMissiles.UsualCapacity);

    /// <summary>
    /// Share of missiles that hit the plane. They are launched from all directions by pilots of different grades, and the plane responds to each in the same
    /// way.
    /// </summary>
    public static float Hit(Fit fit)
    {
        int missiles = 0, hits = 0;
        foreach (int grade in (int[])[1, 3, 5])
        {
            for (int angle = 0; angle < 360; angle += 30, missiles++)
                hits += IsHit(fit, grade, angle) ? 1 : 0;
        }
        return (float)hits / missiles;
    }

    static bool IsHit(Fit fit, int grade, float angle)
    {
        using var flight = new TestFlight(fit);
        flight.Fly(0.5f);
        MyPlaneBehaviour plane = flight.Plane;
        Vector3 from = plane.Object.Position + Space.Rotate(Space.Euler(0f, angle, 0f), new Vector3(0f, 0f, 1700f));
        var hunter = (PlaneBehaviour)flight.AddStill(grade, Camps.Red, from, angle + 180f).unitAction;
        MisBehaviorWrap missile = hunter.MissileFire_Base(plane.Object, hunter.Object, hunter.Speed());
        flight.Until(() => !missile.missileBase.active || (fit.Trick == SAType.None
            ? Vector3.Distance(missile.Object.Position, plane.Object.Position) < Warned
            : plane.Get<SACtrl>()!.WillHitWithin(LastMoment)));
        flight.Act();
        flight.Until(() => !missile.missileBase.active);
        return plane.HpPercent() < 1f;
    }

    /// <summary>Number of missiles that enemies behind the plane launch at it within a minute. Its energy is kept full.</summary>
    public static float Hunted(Fit fit)
    {
        using var flight = new TestFlight(fit);
        int launched = 0;
        flight.Plane.Listen<MissileLaunched>(_ => launched++);
        SceneObject plane = flight.Plane.Object;
        UnitWrap[] hunters = [.. Enumerable.Range(0, 8).Select(i => flight.AddPlane(4, Camps.Red, plane.ToWorld(Place(i))))];
        flight.Own.MaxHp = flight.Own.Hp = TestFlight.Endless;
        flight.Act();
        flight.Fly(60f, () =>
        {
            flight.Own.Energy = flight.Own.MaxEnergy;
            foreach (var (i, hunter) in hunters.Index())
                hunter.Object.SetPose(plane.ToWorld(Place(i)), Space.Look(plane.Position - plane.ToWorld(Place(i))));
        });
        return launched;

        static Vector3 Place(int hunter) => new(100f * hunter - 350f, 0f, -1500f);
    }

    /// <summary>Seconds out of fifteen in which the plane is invisible.</summary>
    public static float Hidden(Fit fit)
    {
        using var flight = new TestFlight(fit);
        float hidden = 0f;
        flight.Act();
        flight.Fly(15f, () => hidden += flight.Plane.invisibleState == InvisibleState.invisible ? Skirmish.Frame : 0f);
        return hidden;
    }

    /// <summary>Number of planes in a group that one press of the button damages.</summary>
    public static float Struck(Fit fit) => Press(fit, 1).Struck;

    /// <summary>Number of missiles that one press of the button launches.</summary>
    public static float Salvo(Fit fit) => Press(fit, 1).Launched;

    /// <summary>Damage to the planes in front when the button is pressed repeatedly.</summary>
    public static float Barrage(Fit fit) => Press(fit, 8).Damage;

    /// <summary>Number of times that the missile jumps to another plane.</summary>
    public static float Skips(Fit fit) => Press(fit, 1).Skips;

    /// <summary>Speed of the slowest plane of the group under attack, in metres a second.</summary>
    public static float Slowest(Fit fit) => Press(fit, 1).Slowest;

    static (int Struck, int Launched, int Skips, float Slowest, float Damage) Press(Fit fit, int times)
    {
        using var flight = new TestFlight(fit);
        UnitWrap[] group = [.. Enumerable.Range(0, Group).Select(i => flight.Tow(new(50f * i - 100f, 0f, 900f)))];
        int launched = 0, skips = 0;
        float slowest = float.MaxValue;
        flight.Plane.Listen<MissileLaunched>(_ => launched++);
        flight.Plane.Listen<MissileJumped>(_ => skips++);
        flight.Act();
        flight.Fly(10f, () => slowest = MathF.Min(slowest, group.Min(static unit => unit.Speed())));
        for (int i = 0; i < times; i++)
        {
            Skirmish.Order(static now => now with { Missiles = now.Missiles + 1 });
            flight.Fly(0.5f);
        }
        flight.Fly(10f);
        float[] damage = [.. group.Select(static unit => TestFlight.Endless - unit.unitAction.unitProperty.Hp)];
        return (damage.Count(static harm => harm > 0f), launched, skips, slowest, damage.Sum());
    }

    /// <summary>Angle between the plane's directions before and after a manoeuvre, in degrees.</summary>
    public static float Turned(Fit fit)
    {
        using var flight = new TestFlight(fit);
        Vector3 nose = flight.Plane.Object.Forward;
        Perform(flight);
        return Space.Angle(nose, flight.Plane.Object.Forward);
    }

    /// <summary>Distance between the ends of a turn of 160 degrees, in metres.</summary>
    public static float Room(Fit fit)
    {
        using var flight = new TestFlight(fit);
        (Vector3 nose, Vector3 place) = (flight.Plane.Object.Forward, flight.Plane.Object.Position);
        flight.Act();
        flight.Until(() => Space.Angle(nose, flight.Plane.Object.Forward) > 160f);
        return Vector3.Distance(place, flight.Plane.Object.Position);
    }

    /// <summary>Share of pursuers that are in front of the plane after a manoeuvre. Those that have collided with it do not count.</summary>
    public static float Passed(Fit fit)
    {
        const int Hunters = 8;
        int passed = 0;
        for (int i = 0; i < Hunters; i++)
        {
            using var flight = new TestFlight(fit, seed: i);
            flight.Own.MaxHp = flight.Own.Hp = TestFlight.Endless;
            UnitWrap hunter = flight.AddPlane(3, Camps.Red, flight.Plane.Object.ToWorld(new(0f, 0f, -400f)));
            flight.Fly(4f + 0.5f * i);
            Perform(flight);
            flight.Fly(1f);
            passed += hunter.Exists() && flight.Plane.Object.ToLocal(hunter.Object.Position).Z > 0f ? 1 : 0;
        }
        return (float)passed / Hunters;
    }

    static void Perform(TestFlight flight)
    {
        flight.Act();
        flight.Fly(0.1f);
        flight.Until(() => !flight.Plane.playerControl.IsSA);
    }

    static float Later(Fit fit, Func<MyPlaneBehaviour, float> value)
    {
        using var flight = new TestFlight(fit);
        flight.Fly(60f);
        return value(flight.Plane);
    }
}
