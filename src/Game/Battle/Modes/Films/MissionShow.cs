using Saltwing.Engine.Ui;
using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Presentation of a mission: its opening film, radio messages, and the windows at its end.</summary>
public sealed class MissionShow : Component, IShow
{
    /// <summary>Value of <see cref="Settings.MissionProgress"/> for a mission that was won.</summary>
    const int Won = 2;

    /// <summary>The mission that ends with a sinking submarine.</summary>
    const int Submarine = 3;

    const float CutSeconds = 0.25f;

    /// <summary>Seconds between the victory and the result: with a film, which the first and the last mission have, and with a still picture.</summary>
    const float FilmSeconds = 6.8f, StillSeconds = 2f;

    static readonly Colour leaderTrail = new(0.75f, 0.07f, 0.05f);

    /// <summary>Scenery and films of this mission; null for most missions.</summary>
    MissionFilm? film;

    PassingShot? shot;

    /// <summary>True while the screen is black.</summary>
    bool dark;

    public PlayerConfigure Pilot()
    {
        MSG_QX_PLANE_CFG_DATA_R plane = BasicPlaneProxy.Instance.curEquipedPlaneData;
        return new PlayerConfigure(Digits.Of(plane.nPlaneId), default, Quaternion.Identity, Digits.Of(plane.nSkin))
        {
            UserId = GameDataManager.basicPlayerInfo.UserIdText,
            MissileId = GameDataManager.GetEquippedWeapon(WeaponType.Missile).ConfigID,
            CannonId = GameDataManager.GetEquippedWeapon(WeaponType.Cannon).ConfigID,
            SpecialWeapon0 = plane.nSpecId0,
            SpecialWeapon1 = plane.nSpecId1,
            Refits = PreFightInfo.Instance.PvpMode ? [] : RefitsOf(plane.nPlaneId),
            Manoeuvres = [plane.nManAct0, plane.nManAct1, plane.nManAct2, plane.nManAct3],
        };
    }

    static int[] RefitsOf(int plane) =>
        [.. GameDataManager.planeInfoDic.GetValueOrDefault(plane)?.ltData.Select(static part => part.nTZId).Where(static id => id != 0) ?? []];

    public void AskRevive(int reviveCount, Callback flyOn, Callback giveUp) =>
        UIWindowManager.Instance.OpenWindow<FighterReviveWindow>().Revive(reviveCount, flyOn, giveUp);

    public bool IsUrgent => GameVoiceCtrl.Instance.IsSpeaking || (FightMainPageLogic.Exist && FightMainPageLogic.Instance.IsRead);

    protected override void OnAwake()
    {
        Get<FightMgr>()!.Show = this;
        this.ListenLobby(SceneMgr.EnteringLobby, Leave);
        this.Listen<MissionBegan>(Begin);
        this.Listen<WaveBegan>(wave =>
        {
            BasicGameProxy.Instance.SendLogEvent(LogType.StroyWave, Digits.Of(wave.Wave));
            StatisticsTools.SendEvent("MissionWave", Digits.Of(wave.Wave));
        });
        this.Listen<Said>(said => Run(MissionFilm.Say(said.Line)));
        this.Listen<UnitChanged>(change =>
        {
            if (change.Unit.isGoal && change.Unit.Get<Trail>() is { } contrail)
                contrail.Colour = leaderTrail;
        });
        this.Listen<MissionWon>(_ => KeepVictory());
        this.Listen<MissionEnded>(End);
        this.Listen<BuffsOffered>(static offer => UIWindowManager.Instance.OpenWindow<FighterBuffWindow>().InitView(offer.Buffs, offer.TakeAll, offer.Double));
        this.Listen<CurtainMoved>(curtain => DrawCurtain(curtain.Closed, curtain.Seconds));
        this.Listen<SceneBegan>(scene =>
        {
            HidePage(true);
            shot = Object.Add(new PassingShot(scene.Plane));
        });
        this.Listen<SceneEnded>(_ => EndScene());
        this.Listen<BattleImpossible>(failure => SceneMgr.GiveUpFight(failure.Reason));
    }

    protected override void OnRelease() => OpenCurtain();

    /// <summary>Removes the presentation when the game returns to the lobby, because the battle goes on until the lobby is loaded.</summary>
    void Leave()
    {
        Get<FightMgr>()!.Show = null;
        Destroy();
    }

    void Begin(MissionBegan battle)
    {
        // free flight is no mission, so it is not counted
        if (battle.Mission is not MapCtl_Stroy_0)
        {
            BasicGameProxy.Instance.SendLogEvent(LogType.Stroy, Digits.Of(battle.Mission.StageId));
            StatisticsTools.SendEvent("Mission", Digits.Of(battle.Mission.MissionIndex));
        }
        film = MissionFilm.Of(battle.Mission.MissionIndex);
        if (film is not null)
            Object.Add(film);
    }

    void DrawCurtain(bool closed, float seconds)
    {
        dark = closed;
        FighterFadeWindow curtain = UIWindowManager.Instance.OpenWindow<FighterFadeWindow>();
        if (closed)
            curtain.FadeOut(seconds);
        else
            curtain.FadeIn(seconds);
    }

    void OpenCurtain()
    {
        if (dark)
            DrawCurtain(closed: false, CutSeconds);
    }

    void EndScene()
    {
        if (!shot.Exists())
            return;
        HidePage(false);
        shot.Destroy();
    }

    public IEnumerator<Wait> Opening()
    {
        if (film?.Opening() is not { } shots)
            yield break;
        HidePage(true);
        yield return Wait.For(shots);
        MovieAnimation.Instance.StopAll();
        HidePage(false);
    }

    /// <summary>Saves a victory at once, because the player may close the game during the last dialogue.</summary>
    static void KeepVictory()
    {
        int mission = PreFightInfo.Instance.MissionIndex;
        StatisticsTools.SendOnce(Settings.MissionFirstWin.Of(mission));
        Settings.MissionProgress.Of(mission).Value = Won;
        SaveStageProgress(PreFightInfo.Instance.GameStageID);
    }

    void End(MissionEnded battle)
    {
        // the battle may end in the middle of a film
        EndScene();
        OpenCurtain();
        PreFightInfo.Instance.gameEnded = true;
        int mission = PreFightInfo.Instance.MissionIndex;
        bool goesOn = mission is Mission1Film.Mission or Mission20Film.Mission;
        if (!battle.Won)
        {
            StatisticsTools.SendOnce(Settings.MissionFirstLoss.Of(mission));
            HidePage(true);
            if (!goesOn)
                TimeEx.PauseGame();
            UIWindowManager.Instance.OpenWindow<FighterMissionFailWindow>().Show(battle.Why);
            return;
        }
        if (!goesOn)
        {
            // the sinking submarine has to keep moving
            if (mission != Submarine)
                TimeEx.PauseGame();
            Run(ShowClearPage(battle.Kills, StillSeconds));
            return;
        }
        if (FightUnitsInfo.Instance.Player is { Destroyed: false } winner)
        {
            HidePage(true);
            Object.Add(new VictoryFilm(battle.LastFallen, winner));
        }
        Run(ShowClearPage(battle.Kills, FilmSeconds));
    }

    public static void SaveStageProgress(int stage)
    {
        Settings.StageProgress.Value = Math.Max(Settings.StageProgress.Value, stage);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GAME_STAGE_INFO, stage);
    }

    public static void HidePage(bool hide)
    {
        if (FightMainPageLogic.Exist)
            FightMainPageLogic.Instance.Hide(hide);
    }

    static IEnumerator<Wait> ShowClearPage(int kills, float seconds)
    {
        yield return Wait.Real(seconds);
        HidePage(true);
        TimeEx.PauseGame();
        UIWindowManager.Instance.OpenWindow<FighterMissionClearWindow>().Show(kills);
    }
}
