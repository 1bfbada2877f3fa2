/*
 * Puts special weapons, manoeuvres and enemy units through the same set of bad moments. Each case
 * opens its own battle, brings the weapon, manoeuvre or unit into action, lets Happen interrupt
 * it, and ends in LeavesNothing, which clears the enemies, waits, and then looks for leftovers and
 * tries the plane. Check runs the cases and gathers their faults as text, where an empty string
 * means success. The battle is reached both through the local Skirmish and through static
 * managers, so one battle is disposed before the next case begins.
 */
namespace Saltwing.Battle.Tests;

/// <summary>
/// Interrupts weapons, manoeuvres and units at bad moments: a plane is destroyed, the game pauses, or no enemy is left. Nothing may hang or stay behind, and
/// the next plane must fly and fire normally.
/// </summary>
public sealed class BadMomentTests
{
    /// <summary>Seconds after which everything that was launched must have ended.</summary>
    const float Aftermath = 40f;

    /// <summary>
    /// NobodyThere has no case in Happen: weapons and manoeuvres apply it by creating no prey. In
    /// Units the unit exists regardless, so there that moment is a run without interruption.
    /// </summary>
    public enum Moment { NobodyThere, PreyFalls, Pause, Film, Death }

    public static TheoryData<Moment> Moments => [.. Enum.GetValues<Moment>()];

    [Theory]
    [MemberData(nameof(Moments))]
    public void SpecialWeapons(Moment moment)
    {
        int[] all;
        // The ids are copied into an array before this battle is disposed, because each case below
        // opens a battle of its own.
        using (var field = new Skirmish())
            all = [.. SpecialWeaponMgr.Instance.tableData.mDataMap.Values.Select(static row => row.id)];
        Check(all, weapon =>
        {
            using var field = new Skirmish();
            field.AddPlayer(new Vector3(0f, 1500f, 0f), weapon);
            field.Run(0.3f);
            UnitWrap? prey = moment == Moment.NobodyThere ? null : Prey(field);
            Skirmish.Order(static now => now.Take(1));
            Chase(field, prey, 3f);
            for (int shots = 0; shots < 3; shots++)
            {
                // Missiles is a running count, so raising it by one asks for one more launch. The
                // cannon stays on until after the moment, so that the interruption meets a plane
                // that is still firing.
                Skirmish.Order(static now => now with { Missiles = now.Missiles + 1, Cannon = true });
                Chase(field, prey, 0.06f);
            }
            Happen(moment, field, prey);
            Skirmish.Order(static now => now with { Cannon = false });
            return LeavesNothing(field, weapon);
        });
    }

    [Theory]
    [MemberData(nameof(Moments))]
    public void Manoeuvres(Moment moment) => Check(SAMgr.All.Select(static kind => kind.Type), type =>
    {
        string wrong = "";
        // at the beginning, in the middle, and while the pilot regains control
        foreach (float after in (ReadOnlySpan<float>)[0.04f, 1.2f, 2.6f])
        {
            using var field = new Skirmish();
            field.AddPlayer(new Vector3(0f, 1500f, 0f));
            field.Run(0.5f);
            UnitWrap? prey = moment == Moment.NobodyThere ? null : Prey(field);
            // The manoeuvre starts here, and the chase then lasts until the chosen time. A refusal
            // ends the whole case, because there would be nothing to interrupt.
            if (!PlayerPlaneCommondMgr.Inst.FingerSwipe(type))
                return "was refused";
            Chase(field, prey, after);
            Happen(moment, field, prey);
            wrong += LeavesNothing(field, 0);
        }
        return wrong;
    });

    [Theory]
    [MemberData(nameof(Moments))]
    public void Units(Moment moment) => Check(UnitFactoryMgr.Ordered.Where(static kind => kind.Row is not null), kind =>
    {
        using var field = new Skirmish();
        field.AddPlayer(new Vector3(0f, 700f, -1500f));
        field.Run(0.3f);
        // Takes the lowest grade that has a row for this kind. First throws if there is none below
        // 5000, which fails the test.
        int grade = Enumerable.Range(0, 5000).First(grade => kind.Row!(grade) is not null);
        var order = new UnitCreateInfo
        {
            specificType = kind.Kind, grade = grade, code = "1012", position = new Vector3(0f, kind.Footing == Footing.Air ? 700f : 1f, 1200f),
            rotation = Space.Euler(0f, 180f, 0f),
        };
        UnitWrap unit = UnitsCreator.CreateUnit(order)!.Get<UnitWrap>()!;
        MyPlaneBehaviour plane = field.Player!;
        plane.SetLockHp(1f);
        PoolTable pools = ObjectPoolMgr.Instance.Pools;
        // Returning false ends the run early: when the unit is gone, or when one of the shot pools
        // has something in use. A unit that never fires still goes on to the moment after 25
        // seconds. The player is put back 1500 m from where the unit was created at each call.
        field.Run(25f, () =>
        {
            // keep the player in the unit's reach until it fires
            plane.Object.SetPose(new Vector3(0f, 700f, -300f), Quaternion.Identity);
            return unit.Exists() && !unit.IsDied && !Array.Exists(shots, shot => pools[shot].CountInUse > 0);
        });
        field.Run(0.15f);
        // The lock was set for the wait. It is changed before the moment, because Death must be
        // able to destroy this plane.
        plane.SetLockHp(-1f);
        Happen(moment, field, unit);
        if (unit.Exists() && !unit.IsDied)
            unit.Damage("", 1e6f, DamageSource.Missile, false);
        return LeavesNothing(field, 0);
    });

    [Fact]
    public void UnitsWithoutARowAreLeftOutWhole()
    {
        using var field = new Skirmish();
        using IDisposable quiet = Log.Capture(static (_, _) => { });
        // No row has this grade, so creation must return null. The checks after the loop catch a
        // unit that was refused but had already been entered in the enemy list or the scene.
        foreach (UnitKind kind in UnitFactoryMgr.Ordered.Where(static kind => kind.Row is not null))
            Assert.True(UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = kind.Kind, grade = 987_654, code = "1012" }) is null, $"{kind.Kind}");
        Assert.Empty(FightUnitsInfo.Instance.enemyUnitMangerList);
        Assert.Null(field.World.Scenes.Search<UnitWrap>());
    }

    static readonly string[] shots = [FightConst.POOL_BULLET, FightConst.POOL_MISSILE, FightConst.POOL_ARTILLERY_SHELL, FightConst.POOL_STORY_EXTRA];

    /// <summary>Runs the battle with the enemy kept in front of the player's nose.</summary>
    static void Chase(Skirmish field, UnitWrap? prey, float seconds) => field.Run(seconds, () =>
    {
        // The prey is moved at each call to 700 m ahead in the plane's own axes, so it stays ahead
        // through turns and loops. Without prey or player the battle just runs on.
        if (prey.Exists() && field.Player is { } plane)
            prey.Object.Position = plane.Object.ToWorld(new Vector3(0f, 0f, 700f));
        return true;
    });

    static UnitWrap Prey(Skirmish field)
    {
        UnitWrap prey = field.AddPlane(3, Camps.Red, field.Player!.Object.ToWorld(new Vector3(0f, 0f, 700f)));
        // With its own control on, the prey would steer against the place that Chase gives it.
        prey.Get<PlaneAICtrl>()!.Enabled = false;
        return prey;
    }

    static void Happen(Moment moment, Skirmish field, UnitWrap? prey)
    {
        switch (moment)
        {
            // The guard lets this moment pass without effect when the prey has already been
            // destroyed.
            case Moment.PreyFalls when prey.Exists():
                prey.Damage("", 1e6f, DamageSource.Missile, false);
                break;
            case Moment.Pause:
                TimeEx.PauseGame();
                // The battle is stepped during the pause, so that whatever wrongly depends on
                // running time has a chance to show itself.
                field.Run(1f);
                TimeEx.ResumeGame();
                break;
            case Moment.Film:
                FightMgr.Inst!.isInMovie = true;
                field.Run(1f);
                FightMgr.Inst.isInMovie = false;
                break;
            case Moment.Death:
                field.Player?.Damage("", 1e6f, DamageSource.Missile, false);
                break;
        }
    }

    /// <summary>Returns everything that is wrong some time later; empty when all is well.</summary>
    static string LeavesNothing(Skirmish field, int weapon)
    {
        FightUnitsInfo units = FightUnitsInfo.Instance;
        // The loop walks a copy, because destroying an enemy can change the list.
        foreach (UnitWrap enemy in units.enemyUnitMangerList.ToArray())
            enemy.Damage("", 1e6f, DamageSource.Clear, false);
        field.Run(Aftermath, () =>
        {
            // Holding the height at 1500 m keeps the plane off the ground during the 40 seconds,
            // as nobody is steering it.
            if (field.Player is { } flying)
                flying.Object.Position = flying.Object.Position with { Y = 1500f };
            return true;
        });
        PoolTable pools = ObjectPoolMgr.Instance.Pools;
        // Has is asked first, because a pool that is made on demand may not exist in this battle.
        string wrong = string.Concat(PoolPlan.Start.Concat(PoolPlan.OnDemand).Where(pool => pools.Has(pool.Name) && pools[pool.Name].CountInUse > 0)
            .Select(pool => $" {pools[pool.Name].CountInUse} of {pool.Name} stay."));
        if (units.enemyUnitMangerList.Count + FightMgr.Inst!.blueMissiles.Count + FightMgr.Inst.redMissiles.Count > 0)
            wrong += " Somebody is still in a list.";
        // After a death the next plane gets the same weapon and half a second to settle, and must
        // pass the same checks as a survivor.
        if (field.Player is null)
        {
            field.AddPlayer(new Vector3(0f, 1500f, 0f), weapon);
            field.Run(0.5f);
        }
        MyPlaneBehaviour plane = field.Player!;
        if (plane.invisibleState != InvisibleState.visible || plane.playerControl.IsSA || plane.Arms.Missiles.Magazine.Ready < 2)
            wrong += $" The plane is not ready: {plane.invisibleState}, {plane.playerControl.SaType}, {plane.readyMissiles} missiles.";
        Vector3 place = plane.Object.Position;
        Skirmish.Order(static now => now.Take(0));
        Skirmish.Order(static now => now with { Missiles = now.Missiles + 1 });
        field.Run(0.5f);
        // Less than 50 m in half a second means below 100 m/s on average. Weapon 5000015 is exempt
        // from this check, but not from the one for firing.
        if (Vector3.Distance(place, plane.Object.Position) < 50f && weapon != 5000015)
            wrong += " The plane does not fly.";
        // A launch counts if it shows in either place, the list of blue missiles or the missile
        // pool.
        return FightMgr.Inst.blueMissiles.Count + pools[FightConst.POOL_MISSILE].CountInUse == 0 ? wrong + " It does not fire." : wrong;
    }

    /// <summary>
    /// Faults are collected and asserted once at the end, so one run names all failing cases.
    /// Errors written to the log count as faults too, even when the case itself returns an empty
    /// string. An exception is not caught and stops the remaining cases.
    /// </summary>
    static void Check<T>(IEnumerable<T> cases, Func<T, string> run)
    {
        var wrong = new List<string>();
        foreach (T one in cases)
        {
            string name = one is UnitKind kind ? $"{kind.Kind}" : $"{one}";
            using IDisposable listening = Log.Capture((level, text) =>
            {
                if (level == LogLevel.Error)
                    wrong.Add($"{name}: {text}");
            });
            if (run(one) is { Length: > 0 } trouble)
                wrong.Add($"{name}:{trouble}");
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }
}
