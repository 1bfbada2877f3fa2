using System.Globalization;

namespace Saltwing.Rehearsal;

/// <summary>How one battle went.</summary>
/// <param name="FirstLoss">seconds until the first plane was lost; none if none was</param>
/// <param name="Wave">the last one that was reached</param>
/// <param name="Waves">seconds of each</param>
/// <param name="Ends">what ended his planes</param>
public sealed record Outcome(bool Won, bool Ended, float Minutes, List<DamageSource> Ends, float? FirstLoss, int Wave, string Waves);

/// <summary>Plays missions of the story from their first wave to their end, as often as one likes.</summary>
public static class MissionRun
{
    /// <summary>Among the numbers of missions: a survival run, which is won when so many waves are.</summary>
    public const int Survival = 0, SurvivalWaves = 10;

    const float Longest = 20f * 60f;
    const int Flares = 5000001;

    /// <summary>Seconds for each wave: a banner, a talk, a fight.</summary>
    const float LeaveAfter = 2.2f;

    /// <summary>Waits for nothing and comes back as often as gold allows.</summary>
    sealed class Player(PlayerConfigure pilot) : IShow, IPlayerState
    {
        public List<DamageSource> Ends { get; } = [];

        public long Gold => 1000;

        PlayerConfigure IShow.Pilot() => pilot;

        IEnumerator<Wait> IShow.Opening()
        {
            yield break;
        }

        void IShow.AskRevive(int reviveCount, Callback flyOn, Callback giveUp) => flyOn();

        public void LosePlane() => Ends.Add(FightUnitsInfo.inst.Player!.Get<MyPlaneBehaviour>()!.LastDamage);
    }

    /// <param name="diary">a wave of which every second moment is written down</param>
    /// <param name="leaveIn">the player gives up some seconds after this wave has begun, counted from 1</param>
    public static Outcome Play(int mission, Skill skill, int seed, int diary = 0, int leaveIn = 0)
    {
        (BattlePlan plan, string loadout) = PlanOf(mission);
        using var field = new Skirmish(seed, plan.Terrain);
        string[] arms = loadout.Split('|');
        var player = new Player(new PlayerConfigure(arms[0], default, Quaternion.Identity, "")
        {
            MissileId = arms[1], CannonId = arms[2], SpecialWeapon0 = Flares,
        });
        field.Tables.Player = player;
        FightMgr fight = FightMgr.Inst!;
        fight.Show = player;
        fight.Plan = plan;
        bool? won = null;
        int wave = 0;
        float waveBegan = 0f;
        string waves = "";
        int begunWaves = 0;
        fight.Listen<MissionEnded>(told => won = told.Won);
        fight.Listen<SurvivalEnded>(_ => won ??= false);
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
        fight.Listen<SurvivalWaveBegan>(begun =>
        {
            Begin(begun.Wave);
            if (wave > SurvivalWaves)
                won = true;
        });
        fight.Listen<WaveBegan>(begun =>
        {
            Begin(begun.Wave);
            if (++begunWaves == leaveIn)
                fight.After(leaveIn * LeaveAfter, ((MapModeBasicCtl)fight.modeController!).QuitMission);
        });
        if (skill != Skill.Idle)
            fight.Listen<BuffsOffered>(static offer => BuffMgr.inst.BuffFactory(offer.Buffs[0], false));
        fight.Object.Add(Missions.Create(plan.Mode, plan.Mission) ?? throw new ArgumentException($"there is no mission {mission}"));
        var pilot = new Pilot(skill);
        var stray = new Stray();
        field.Run(Longest, () =>
        {
            if (skill != Skill.Idle)
                field.Fly(pilot);
            stray.Look(field.Time);
            if (diary > 0 && wave == diary && field.Time % 2f < Skirmish.Frame && field.Player is { } plane)
                Write(field.Time, plane, pilot);
            return won is null;
        });
        return new Outcome(won == true, won is not null, field.Time / 60f, player.Ends, firstLoss, wave, waves + $"{field.Time - waveBegan:0}");
    }

    /// <summary>The stage of the campaign on which a mission is flown. Needs tables.</summary>
    public static Configs.GamestageData StageOf(int mission) =>
        GamestageMgr.GetInst().GetAllStages().First(stage => stage.missionIndex == mission && stage.gameModeName == nameof(GameModes.Map_Ship));

    static (BattlePlan Plan, string Loadout) PlanOf(int mission)
    {
        using var tables = new Skirmish();
        if (mission == Survival)
        {
            Configs.SurvivalstageData run = SurvivalStageMgr.GetInst().tableData.mDataMap.Values.First();
            return (new(run.stageId, GameModes.Map_Survival, run.missionIndex, Enum.Parse<TerrainNames>(run.terrainName)), run.recommendLoadout);
        }
        Configs.GamestageData stage = StageOf(mission);
        return (new(stage.stageId, GameModes.Map_Ship, mission, Enum.Parse<TerrainNames>(stage.terrainName)), stage.recommendLoadout);
    }

    static void Write(float time, MyPlaneBehaviour plane, Pilot pilot) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{time:0} s at {plane.Object.Position:0} along {plane.Object.Forward:0.0}, hull {plane.planeProperty.Hp:0}, after {pilot.Target}; enemies: {All(FightUnitsInfo.inst.enemyUnitMangerList)}; friends: {All(FightUnitsInfo.inst.friendUnitMangerList)}"));

    static string All(List<UnitWrap> units) => string.Join(", ", units.Where(static unit => unit.unitAction is not MyPlaneBehaviour)
        .Select(static unit => string.Create(CultureInfo.InvariantCulture, $"{unit.unitAction.specificType} {unit.Object.Position:0} {unit.unitAction.unitProperty.Hp:0}")));
}
