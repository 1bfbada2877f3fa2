namespace Saltwing.Rehearsal;

/// <summary>The result of one battle.</summary>
/// <param name="FirstLoss">seconds until the first plane was lost; null if none was</param>
/// <param name="Wave">the last wave that was reached</param>
/// <param name="Waves">length of each wave in seconds</param>
/// <param name="Ends">causes of the losses of the player's planes</param>
public sealed record Outcome(
    bool Won, bool Ended, float Minutes, List<DamageSource> Ends, float? FirstLoss, int Wave, string Waves, Feel Feel, Defeat? Why = null);

/// <summary>Plays missions of the story without a window, from their first wave to their end.</summary>
public static class MissionRun
{
    /// <summary>
    /// Numbers for missions: a survival run, and the last mission of the story. Players try survival at about the time of mission <see
    /// cref="SurvivalLearned"/>.
    /// </summary>
    public const int Survival = 0, Last = Rows.LastMission;
    const int SurvivalLearned = 5;

    const float Longest = 30f * 60f;

    /// <summary>Seconds per wave after which the player gives up. So tests can leave a mission during a banner, a dialogue or a fight.</summary>
    const float LeaveAfter = 2.2f;

    /// <summary>Approximate length in seconds of a line that is only known by the name of its sound.</summary>
    const float SaidSeconds = 3f;

    /// <summary>Stands in for the player: skips the opening film and continues with another plane as long as there is gold.</summary>
    sealed class Player(PlayerConfigure pilot, Kit kit) : IShow, IPlayerState
    {
        public List<DamageSource> Ends { get; } = [];

        public long Gold => kit.Gold;

        int IPlayerState.PartLevel(int planeId, int part) => kit.Parts;

        PlayerConfigure IShow.Pilot() => pilot;

        IEnumerator<Wait> IShow.Opening()
        {
            yield break;
        }

        void IShow.AskRevive(int reviveCount, Callback flyOn, Callback giveUp)
        {
            // the game must not ask a player who has already won, so there is no answer
            if (!fallen)
                flyOn();
        }

        /// <summary>True while a missile chases the player, so that jokes are not told then.</summary>
        bool IShow.IsUrgent => FightMgr.Inst!.redMissiles.Exists(static missile => missile.target == FightUnitsInfo.Instance.Player);

        bool fallen;

        /// <summary>Called when the victory is certain. Destroys the plane if the test wants this.</summary>
        public void HasWon(MyPlaneBehaviour? plane)
        {
            if (!kit.FallsWhenWon || fallen)
                return;
            fallen = true;
            plane?.Damage("", 1e8f, DamageSource.Missile, false);
        }

        public void LosePlane() => Ends.Add(FightUnitsInfo.Instance.Player!.Get<MyPlaneBehaviour>()!.LastDamage);
    }

    /// <param name="diary">a wave for which the state is printed every two seconds</param>
    /// <param name="leaveIn">the wave, counted from 1, in which the player gives up</param>
    public static Outcome Play(int mission, Skill skill, int seed, int diary = 0, int leaveIn = 0, Kit? kit = null)
    {
        kit ??= Kit.Of(skill, mission);
        (BattlePlan plan, string loadout) = PlanOf(mission);
        if (kit.Loadout.Length > 0)
            loadout = kit.Loadout;
        using var field = new Skirmish(plan, seed);
        string[] arms = loadout.Split('|');
        var player = new Player(new PlayerConfigure(arms[0], default, Quaternion.Identity, "")
        {
            MissileId = arms[1], CannonId = arms[2], SpecialWeapon0 = kit.Special0, SpecialWeapon1 = kit.Special1,
        }, kit);
        field.Tables.Player = player;
        FightMgr fight = FightMgr.Inst!;
        fight.Show = player;
        bool? won = null;
        int wave = 0;
        float waveBegan = 0f;
        string waves = "";
        int begunWaves = 0;
        Defeat? why = null;
        fight.Listen<MissionEnded>(told => (won, why) = (told.Won, told.Won ? null : told.Why));
        fight.Listen<SurvivalEnded>(end => won ??= end.Won);
        float? firstLoss = null;
        fight.Listen(FightConst.PLAYER_DEAD, () =>
        {
            firstLoss ??= field.Time;
            player.LosePlane();
        });
        void Begin(int next)
        {
            waves += wave == 0 ? "" : $"{field.Time - waveBegan:0} ";
            (wave, waveBegan) = (next, field.Time);
        }
        fight.Listen<SurvivalWaveBegan>(begun => Begin(begun.Wave));
        fight.Listen<WaveBegan>(begun =>
        {
            Begin(begun.Wave);
            if (++begunWaves == leaveIn)
                fight.After(leaveIn * LeaveAfter, ((MapModeBasicCtl)fight.modeController!).QuitMission);
        });
        if (skill != Skill.Idle)
            fight.Listen<BuffsOffered>(static offer => BuffMgr.Instance.BuffFactory(offer.Buffs[0], false));
        field.Begin();
        var pilot = new Pilot(skill.At(mission == Survival ? SurvivalLearned : mission));
        var stray = new Stray();
        var feel = new Feel();
        fight.Listen(Constant.MSG_InGame_WeaponCousume, kind => feel.Launched += kind == WeaponType.Missile ? 1 : 0);
        fight.Listen<RoundFired>(shot => feel.Rounds += shot.Shooter == field.Player ? 1 : 0);
        fight.Listen<RoundHit>(shot => feel.RoundHits += shot.Shooter == field.Player ? 1 : 0);
        fight.Listen(Constant.UNIT_HP_DAMAGED, hit =>
        {
            if (hit.unitAction is { LastDamage: DamageSource.Missile } unit && unit.LastAttackerName == field.Player?.Object.Name)
                feel.MissileHits++;
        });
        fight.Listen(FightConst.UNIT_DEAD_OBJECT, unit => feel.Fell(unit, field.Player));
        fight.Listen(BattleEvents.AUTO_RETURN, begins => feel.FlownBack += begins ? 1 : 0);
        fight.Listen<Said>(_ => feel.Hear(SaidSeconds));
        fight.Listen(Constant.DIALOGUE_LINE, (line, then) =>
        {
            feel.Hear(line.duration);
            if (then is not null)
                fight.After(line.duration, () => fight.Run(then));
        });
        field.Run(Longest, () =>
        {
            if (skill != Skill.Idle)
                field.Fly(pilot);
            if (fight.modeController is MapModeBasicCtl { IsDecided: true })
                player.HasWon(field.Player);
            stray.Look(field.Time);
            feel.Look(field.Player, wave, Skirmish.Frame);
            if (diary > 0 && wave == diary && field.Time % 2f < Skirmish.Frame && field.Player is { } plane)
                Write(field.Time, plane, pilot);
            return won is null;
        });
        feel.End();
        return new Outcome(won == true, won is not null, field.Time / 60f, player.Ends, firstLoss, wave, waves + $"{field.Time - waveBegan:0}", feel, why);
    }

    /// <summary>The stage of the story that has this mission. The tables must be loaded.</summary>
    public static Configs.GamestageData StageOf(int mission) =>
        GamestageMgr.Instance.GetAllStages().First(stage => stage.missionIndex == mission && stage.gameModeName == nameof(GameModes.Map_Ship));

    /// <summary>The battle plan of a mission, or of <see cref="Survival"/>, and the loadout that its stage recommends.</summary>
    public static (BattlePlan Plan, string Loadout) PlanOf(int mission)
    {
        using var tables = new Skirmish();
        if (mission == Survival)
        {
            Configs.SurvivalstageData run = SurvivalStageMgr.Instance.tableData.mDataMap.Values.First();
            return (new(run.stageId, GameModes.Map_Survival, run.missionIndex, Enum.Parse<TerrainNames>(run.terrainName)), run.recommendLoadout);
        }
        Configs.GamestageData stage = StageOf(mission);
        return (new(stage.stageId, GameModes.Map_Ship, mission, Enum.Parse<TerrainNames>(stage.terrainName)), stage.recommendLoadout);
    }

    static void Write(float time, MyPlaneBehaviour plane, Pilot pilot)
    {
        FightUnitsInfo units = FightUnitsInfo.Instance;
        Console.WriteLine($"{time:0} s at {plane.Object.Position:0} along {plane.Object.Forward:0.0}, hull {plane.planeProperty.Hp:0}, "
            + $"after {pilot.Target}; enemies: {All(units.enemyUnitMangerList)}; friends: {All(units.friendUnitMangerList)}");
    }

    static string All(List<UnitWrap> units) => string.Join(", ", units.Select(static unit => unit.unitAction).Where(static unit => unit is not MyPlaneBehaviour)
        .Select(static unit => $"{unit.specificType} {unit.Object.Position:0} {unit.unitProperty.Hp:0}"));
}
