using Saltwing.Engine.Ui;
using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Shows a mission: the film that opens it, what is said over the radio, and how it ends.</summary>
public sealed class MissionShow : Component, IShow
{
    /// <summary>What the settings remember of a mission that was won.</summary>
    const int Won = 2;

    /// <summary>The mission that ends with one.</summary>
    const int Submarine = 3;

    const float CutSeconds = 0.25f;

    /// <summary>The victory is seen for so long before its page comes: in the film that ends the first mission and the last, or as a picture that
    /// stands still.</summary>
    const float FilmSeconds = 6.8f, StillSeconds = 2f;

    static readonly Colour leaderTrail = new(0.75f, 0.07f, 0.05f);

    /// <summary>What this mission shows besides the battle; most have nothing.</summary>
    MissionFilm? film;

    PassingShot? shot;

    /// <summary>The curtain is closed.</summary>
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

    /// <summary>The battle goes on until the lobby is loaded, but nothing of it is shown there.</summary>
    void Leave()
    {
        Get<FightMgr>()!.Show = null;
        Destroy();
    }

    void Begin(MissionBegan battle)
    {
        // a flight without a task is not counted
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

    /// <summary>Any key cuts it short.</summary>
    public IEnumerator<Wait> Opening()
    {
        if (film?.Opening() is not { } shots)
            yield break;
        HidePage(true);
        Routine opening = Run(shots);
        while (opening.Running && !Impatient())
            yield return Wait.Frame;
        if (opening.Running)
        {
            opening.Stop();
            UIWindowManager.Instance.OpenWindow<FighterFadeWindow>().FadeOut(CutSeconds);
            yield return Wait.Real(CutSeconds);
        }
        MovieAnimation.Instance.StopAll();
        HidePage(false);
    }

    bool Impatient()
    {
        Input input = World.Input;
        return input.Strokes.Count > 0 || input.Pressed(MouseButton.Left) || input.Pressed(PadButton.South) || input.Touches.Count > 0;
    }

    /// <summary>At once: the game may be closed while the others still talk about it.</summary>
    static void KeepVictory()
    {
        int mission = PreFightInfo.Instance.MissionIndex;
        StatisticsTools.SendOnce(Settings.MissionFirstWin.Of(mission));
        Settings.MissionProgress.Of(mission).Value = Won;
        SaveStageProgress(PreFightInfo.Instance.GameStageID);
    }

    void End(MissionEnded battle)
    {
        // the battle may end in the middle of a scene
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
            // the submarine is still going down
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
