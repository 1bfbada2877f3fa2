namespace Saltwing.Rehearsal;

/// <summary>How one battle went.</summary>
/// <param name="Wave">the last one that was reached</param>
/// <param name="Waves">seconds of each</param>
public sealed record Outcome(bool Won, bool Ended, float Minutes, int PlanesLost, int Wave, string Waves);

/// <summary>Plays missions of the story from their first wave to their end, as often as one likes.</summary>
public static class MissionRun
{
    const float Longest = 20f * 60f;

    /// <summary>Waits for nothing and comes back as often as gold allows.</summary>
    sealed class Player(PlayerConfigure pilot) : IShow, IPlayerState
    {
        public int Lost { get; private set; }

        public long Gold => 1000;

        PlayerConfigure IShow.Pilot() => pilot;

        IEnumerator<Wait> IShow.Opening(FightModelBase mission)
        {
            yield break;
        }

        void IShow.AskRevive(int reviveCount, Callback flyOn, Callback giveUp) => flyOn();

        public void LosePlane() => Lost++;
    }

    public static Outcome Play(int mission, Skill skill, int seed)
    {
        Configs.GamestageData stage;
        TerrainNames land;
        using (var tables = new Skirmish())
        {
            stage = GamestageMgr.GetInst().GetAllStages().First(s => s.missionIndex == mission && s.gameModeName == nameof(GameModes.Map_Ship));
            land = Enum.Parse<TerrainNames>(stage.terrainName);
        }
        using var field = new Skirmish(seed, land);
        string[] arms = stage.recommendLoadout.Split('|');
        var player = new Player(new PlayerConfigure(arms[0], default, Quaternion.Identity, "") { MissileId = arms[1], CannonId = arms[2] });
        field.Tables.Player = player;
        FightMgr fight = FightMgr.Inst!;
        fight.Show = player;
        fight.Plan = new BattlePlan(stage.stageId, GameModes.Map_Ship, mission, land);
        MissionEnded? end = null;
        int wave = 0;
        float waveBegan = 0f;
        string waves = "";
        fight.Listen<MissionEnded>(told => end = told);
        fight.Listen(FightConst.PLAYER_DEAD, player.LosePlane);
        fight.Listen<WaveBegan>(begun =>
        {
            waves += wave == 0 ? "" : $"{field.Time - waveBegan:0} ";
            (wave, waveBegan) = (begun.Wave, field.Time);
        });
        fight.Object.Add(Missions.Create(GameModes.Map_Ship, mission) ?? throw new ArgumentException($"there is no mission {mission}"));
        var pilot = new Pilot(skill);
        field.Run(Longest, () =>
        {
            if (skill != Skill.Idle)
                field.Fly(pilot);
            return end is null;
        });
        return new Outcome(end is { Won: true }, end is not null, field.Time / 60f, player.Lost, wave, waves + $"{field.Time - waveBegan:0}");
    }
}
