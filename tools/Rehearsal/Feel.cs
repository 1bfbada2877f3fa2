namespace Saltwing.Rehearsal;

/// <summary>Collects statistics about a player's experience in a battle.</summary>
public sealed class Feel
{
    /// <summary>If no enemy or task is within this distance, the sky counts as empty.</summary>
    const float Near = 2500f;

    /// <summary>Distance at which a missile that does not hit counts as a near miss.</summary>
    const float Whisker = 60f;

    /// <summary>Share of the hull below which a situation is a close call, and seconds for which the player must survive it.</summary>
    const float Close = 0.3f, Survived = 10f;

    readonly Dictionary<MisBehaviorWrap, float> missiles = [];
    readonly Dictionary<DamageSource, float> taken = [];
    readonly Dictionary<string, int> kills = [];
    readonly List<float> lastOnes = [];
    float hull = 1f, lowSince = -1f, emptyFor, aloneFor, silentFor;

    public float Flown { get; private set; }
    public float Empty { get; private set; }
    public float LongestEmpty { get; private set; }

    /// <summary>Longest time without a spoken line, in seconds. <see cref="Where"/> has the waves with the longest silence and the longest empty sky.</summary>
    public float LongestSilence { get; private set; }

    public (int Silent, int Empty) Where { get; private set; }
    public int CloseCalls { get; private set; }
    public int NearMisses { get; private set; }
    public int Chased { get; private set; }

    /// <summary>How often the player left the area and was flown back.</summary>
    public int FlownBack { get; set; }

    /// <summary>Missiles that the player has launched. <see cref="MissileHits"/> is the number of those that hit a unit.</summary>
    public int Launched { get; set; }

    public int MissileHits { get; set; }

    /// <summary>Rounds that the player has fired. <see cref="RoundHits"/> is the number of those that hit a unit.</summary>
    public int Rounds { get; set; }

    public int RoundHits { get; set; }

    public float Lost => taken.Values.Sum();

    /// <summary>For each time when a single enemy was left: the seconds until it was gone.</summary>
    public IReadOnlyList<float> LastOnes => lastOnes;

    public IReadOnlyDictionary<string, int> Kills => kills;
    public IReadOnlyDictionary<DamageSource, float> Taken => taken;

    public void Fell(SceneObject unit, MyPlaneBehaviour? plane)
    {
        if (unit.Get<UnitWrap>() is not { unitAction: { camp: Camps.Red } enemy } || enemy.LastDamage == DamageSource.Clear)
            return;
        bool own = plane is not null && enemy.LastAttackerName == plane.Object.Name;
        string how = !own ? "others" : enemy.LastDamage == DamageSource.Unknown ? "rammed" : enemy.LastDamage.ToString();
        if (own && enemy.unitType == UnitType.AIPlane && enemy.LastDamage is DamageSource.Cannon or DamageSource.Missile)
        {
            float angle = Space.Angle(unit.Forward, unit.Position - plane!.Object.Position);
            how += angle < 60f ? " from behind" : angle < 120f ? " from the side" : " head-on";
        }
        kills[how] = kills.GetValueOrDefault(how) + 1;
    }

    /// <summary>Called when a line is spoken, with its length.</summary>
    public void Hear(float seconds) => silentFor = MathF.Min(silentFor, 0f) - seconds;

    public void Look(MyPlaneBehaviour? plane, int wave, float dt)
    {
        silentFor += dt;
        if (silentFor > LongestSilence)
            (LongestSilence, Where) = (silentFor, Where with { Silent = wave });
        if (plane is null)
        {
            if (hull > 0f)
                Drop(hull, DamageSource.Unknown);
            (hull, lowSince) = (0f, -1f);
            missiles.Clear();
            return;
        }
        Flown += dt;
        float now = plane.planeProperty.Hp / plane.planeProperty.MaxHp;
        if (hull <= 0f)
            hull = 1f;
        if (now < hull)
            Drop(hull - now, plane.LastDamage);
        hull = now;
        if (now < Close && lowSince < 0f)
            lowSince = Flown;
        if (lowSince >= 0f && Flown - lowSince > Survived)
        {
            CloseCalls++;
            lowSince = float.MaxValue;
        }
        Missiles(plane);
        Neighbours(plane, wave, dt);
    }

    /// <summary>Called at the end of the battle. A missile that is still in the air would keep the whole battle in memory.</summary>
    public void End() => missiles.Clear();

    void Drop(float share, DamageSource source) => taken[source] = taken.GetValueOrDefault(source) + share;

    void Missiles(MyPlaneBehaviour plane)
    {
        List<MisBehaviorWrap> flying = FightMgr.Inst!.redMissiles;
        foreach (MisBehaviorWrap missile in flying)
        {
            if (missile.target != plane.Object)
                continue;
            float distance = Vector3.Distance(missile.misObj.Position, plane.Object.Position);
            if (!missiles.TryGetValue(missile, out float nearest))
                Chased++;
            missiles[missile] = MathF.Min(missiles.ContainsKey(missile) ? nearest : float.MaxValue, distance);
        }
        foreach (MisBehaviorWrap missile in missiles.Keys.Where(one => !flying.Contains(one)).ToArray())
        {
            if (missiles[missile] < Whisker && plane.LastDamage != DamageSource.Missile)
                NearMisses++;
            missiles.Remove(missile);
        }
    }

    void Neighbours(MyPlaneBehaviour plane, int wave, float dt)
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        Vector3 here = plane.Object.Position;
        if (enemies.Exists(enemy => IsNear(enemy.Object)) || IsNear(Pilot.Errand(here)?.Object) || IsNear(PlacesToReach.Next))
            emptyFor = 0f;
        else
        {
            Empty += dt;
            emptyFor += dt;
            if (emptyFor > LongestEmpty)
                (LongestEmpty, Where) = (emptyFor, Where with { Empty = wave });
        }
        if (enemies.Count == 1)
            aloneFor += dt;
        else if (enemies.Count == 0 && aloneFor > 0f)
        {
            lastOnes.Add(aloneFor);
            aloneFor = 0f;
        }
        else
            aloneFor = 0f;

        bool IsNear(SceneObject? what) => what is not null && Vector3.DistanceSquared(what.Position, here) < Near * Near;
    }
}
