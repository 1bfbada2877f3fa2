namespace Saltwing.Rehearsal;

/// <summary>Measurements with guns, tanks and ships.</summary>
static partial class Gauges
{
    /// <summary>A gun that has not fired for this many seconds is loading.</summary>
    const float Loading = 0.5f;

    /// <summary>Damage that one unit does within a minute to a plane above it.</summary>
    public static Func<Fit, float> ShotBy(UnitSpecificType kind) => fit =>
    {
        using var flight = new TestFlight(fit);
        flight.Own.MaxHp = flight.Own.Hp = TestFlight.Endless;
        Put(kind, 1, new(0f, 0f, 1200f));
        if (fit.IsBehindHill)
        {
            var rock = new SceneObject("Hill") { Layer = FightConst.LAYER_TERRAIN, Position = new(0f, 0f, 850f) };
            rock.Add(new Collider { Shape = ColliderShape.Box, Size = new(4000f, 1600f, 100f) });
        }
        flight.Fly(60f, () => flight.Plane.Object.SetPose(new(20f * MathF.Sin(flight.Time), 300f, 500f), Quaternion.Identity));
        return TestFlight.Endless - flight.Own.Hp;
    };

    /// <summary>Damage that a tank does to a plane that dives at it, or that crosses in front of it.</summary>
    public static float NearTank(bool dives)
    {
        const int Planes = 40;
        float damage = 0f;
        for (int seed = 1; seed <= Planes; seed++)
        {
            using var flight = new TestFlight(Fit.Plain, seed);
            flight.Own.MaxHp = flight.Own.Hp = TestFlight.Endless;
            Put(UnitSpecificType.LockedTank, 1);
            Vector3 from = dives ? new(0f, 900f, -2600f) : new(-1800f, 500f, -700f - 10f * seed), way = dives ? Space.Normal(-from) : Vector3.UnitX;
            float begun = flight.Time;
            flight.Fly(dives ? 8f : 12f, () => flight.Plane.Object.SetPose(from + way * (260f * (flight.Time - begun)), Space.Look(way)));
            damage += TestFlight.Endless - flight.Own.Hp;
        }
        return damage / Planes;
    }

    /// <summary>Share of the Pike's hit points that is left when all her guns are destroyed, or when her hull has taken the same damage.</summary>
    public static float Afloat(bool shootsGuns)
    {
        using var flight = new TestFlight(Fit.Plain);
        UnitWrap ship = Put(UnitSpecificType.WarShip2, 3);
        flight.Fly(0.5f);
        foreach (UnitWrap gun in ((SiteBehaviour)ship.unitAction).childUnits.ToArray())
            (shootsGuns ? gun : ship).Damage("", gun.unitAction.unitProperty.MaxHp, DamageSource.Cannon, true);
        return ship.Exists() ? ship.unitAction.HpPercent() : 0f;
    }

    /// <summary>Seconds out of two minutes in which a gun fires at a plane. <see cref="GunLoads"/> is the time in which it loads.</summary>
    public static float GunFires() => BetweenRounds(static pause => pause < Loading);

    public static float GunLoads() => BetweenRounds(static pause => pause >= Loading);

    static float BetweenRounds(Func<float, bool> counts)
    {
        using var flight = new TestFlight(Fit.Plain);
        flight.Own.MaxHp = flight.Own.Hp = TestFlight.Endless;
        UnitBehaviour gun = Put(UnitSpecificType.AirDefenseGun, 1).unitAction;
        float last = 0f, sum = 0f;
        flight.Plane.Listen<RoundFired>(shot =>
        {
            if (shot.Shooter != gun)
                return;
            float pause = flight.Time - last;
            sum += last > 0f && counts(pause) ? pause : 0f;
            last = flight.Time;
        });
        flight.Fly(120f, () => flight.Plane.Object.SetPose(new Vector3(0f, 600f, 900f), Quaternion.Identity));
        return sum;
    }

    static UnitWrap Put(UnitSpecificType kind, int grade, Vector3 place = default) => UnitsCreator.CreateUnit(new UnitCreateInfo
    {
        specificType = kind, grade = grade, camp = Camps.Red, position = place, rotation = Space.Euler(0f, 180f, 0f),
    })!.Get<UnitWrap>()!;
}
