using Saltwing.Engine.Ui;
using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Shows a mission: the film that opens it, what is said over the radio, and how it ends.</summary>
public sealed class MissionShow : Component, IShow
{
    /// <summary>What the settings remember of a mission that was won.</summary>
    const int Won = 2;
    const float VoiceVolume = 1f;

    static readonly Colour leaderTrail = new(0.75f, 0.07f, 0.05f);

    const string Approach = "mission1-approach", Patrol = "mission1-patrol", Own = "mission1-own";
    const float FadeSeconds = 1f, DarkSeconds = 1.1f, CutSeconds = 0.25f;

    const float FreighterSize = 1.5f, FreighterSmoke = 95f;

    static readonly Vector3 freighter = new(-900f, -2f, 1700f);

    static FighterFadeWindow Curtain => UIWindowManager.Instance.OpenWindow<FighterFadeWindow>();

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
            Manoeuvres = [plane.nManAct0, plane.nManAct1, plane.nManAct2, plane.nManAct3],
        };
    }

    public void AskRevive(int reviveCount, Callback flyOn, Callback giveUp) =>
        UIWindowManager.Instance.OpenWindow<FighterReviveWindow>().Revive(reviveCount, flyOn, giveUp);

    protected override void OnCreated()
    {
        Get<FightMgr>()!.Show = this;
        this.Listen<MissionBegan>(Begin);
        this.Listen<WaveBegan>(wave =>
        {
            BasicGameProxy.Instance.SendLogEvent(LogType.StroyWave, Digits.Of(wave.Wave));
            StatisticsTools.SendEvent("MissionWave", Digits.Of(wave.Wave));
        });
        this.Listen<Said>(said => Run(SayNext(said.Line)));
        this.Listen<UnitChanged>(change =>
        {
            if (change.Unit.isGoal && change.Unit.Get<Trail>() is { } contrail)
                contrail.Colour = leaderTrail;
        });
        this.Listen<MissionEnded>(End);
        this.Listen<BattleImpossible>(failure => SceneMgr.GiveUpFight(failure.Reason));
    }

    static void Begin(MissionBegan battle)
    {
        BasicGameProxy.Instance.SendLogEvent(LogType.Stroy, Digits.Of(battle.Mission.StageId));
        StatisticsTools.SendEvent("Mission", Digits.Of(battle.Mission.MissionIndex));
        PrepareFilms();
        SetFreighterOnFire();
    }

    static void PrepareFilms()
    {
        foreach (string film in (string[])[Approach, Patrol, Own])
            MovieAnimation.inst.PreInitAnimation(film, film);
    }

    /// <summary>The smoke on the horizon of which the film speaks: the patrol has found a freighter. It burns as long as the battle
    /// lasts.</summary>
    static void SetFreighterOnFire()
    {
        SceneObject ship = Ships.Cargo.Place();
        ship.SetPose(freighter, Space.Euler(2f, 55f, 9f));
        ship.LocalScale = new Vector3(FreighterSize);
        foreach (var (smoke, ahead) in (ReadOnlySpan<(float, float)>)[(FreighterSmoke, -10f), (FreighterSmoke / 4f, 30f)])
            Trails.Column(smoke, burning: smoke < FreighterSmoke).Position = ship.ToWorld(new Vector3(0f, 8f, ahead));
    }

    /// <summary>Any key cuts it short.</summary>
    public IEnumerator<Wait> Opening(FightModelBase mission)
    {
        HidePage(true);
        Routine film = Run(Film());
        while (film.Running && !Impatient())
            yield return Wait.Frame;
        if (film.Running)
        {
            film.Stop();
            Curtain.FadeOut(CutSeconds);
            yield return Wait.Real(CutSeconds);
        }
        MovieAnimation.inst.StopAll();
        HidePage(false);
    }

    IEnumerator<Wait> Film()
    {
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.inst.PlayAnimation(Approach);
        ASHelper.PlaySound(SoundKey.IntroCutscene);
        yield return 5.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
        MovieAnimation.inst.StopAnimation(Approach);
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.inst.PlayAnimation(Patrol);
        Run(SayNext("m1-opening-1"));
        yield return 5.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
        MovieAnimation.inst.StopAnimation(Patrol);
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.inst.PlayAnimation(Own);
        yield return 6f;
        Run(SayNext("m1-opening-2"));
        yield return 2f;
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        yield return 2.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
    }

    bool Impatient()
    {
        Input input = World.Input;
        return input.Struck.Count > 0 || input.Pressed(MouseButton.Left) || input.Pressed(PadButton.South) || input.Touches.Count > 0;
    }

    /// <summary>A line over the radio, spoken and written. Nobody is interrupted in the middle of a word.</summary>
    static IEnumerator<Wait> SayNext(string line)
    {
        while (GameVoiceCtrl.inst.IsSpeaking)
            yield return Wait.Frame;
        float seconds = GameVoiceCtrl.inst.PlayChapterVoice(line, VoiceVolume, false);
        Messenger.BroadcastEvent<Configs.FightStroyData, IEnumerator<Wait>?>(Constant.StroyTextUpdate, new Configs.FightStroyData
        {
            speakerName = I18n.Translate($"mission1/{line}/speaker"),
            lineText = I18n.Translate($"mission1/{line}/text"),
            duration = (int)MathF.Ceiling(seconds),
        }, null);
    }

    void End(MissionEnded battle)
    {
        PreFightInfo.inst.gameEnded = true;
        int mission = PreFightInfo.inst.MissionIndex;
        if (!battle.Won)
        {
            StatisticsTools.SendOnce(SettingsKeys.MissionFirstLoss + mission);
            HidePage(true);
            UIWindowManager.Instance.OpenWindow<FighterMissionFailWindow>().SetData();
            return;
        }
        StatisticsTools.SendOnce(SettingsKeys.MissionFirstWin + mission);
        World.Settings.Set(SettingsKeys.MissionProgress + mission, Won);
        SaveStageProgress(PreFightInfo.inst.GameStageID);
        ASHelper.RestoreUISound();
        GameVoiceCtrl.inst.PlayNormalVoice(SoundKey.VoiceMissionWin);
        if (FightUnitsInfo.inst.Player is { Destroyed: false } winner)
        {
            HidePage(true);
            Object.Add(new VictoryFilm(battle.LastFallen, winner));
        }
        Run(ShowClearPage(battle.Kills));
    }

    void SaveStageProgress(int stage)
    {
        SettingsStore store = World.Settings;
        if (store.GetInt(SettingsKeys.StageProgress) < stage)
            store.Set(SettingsKeys.StageProgress, stage);
        BroadcastMsg.SharedInstance.BroadcastEvent(ReceiveMsg.SEND_GAME_STAGE_INFO, stage);
    }

    static void HidePage(bool hide)
    {
        if (FightMainPageLogic.Exist)
            FightMainPageLogic.inst.Hide(hide);
    }

    static IEnumerator<Wait> ShowClearPage(int kills)
    {
        yield return Wait.Real(4.8f);
        GameVoiceCtrl.inst.PlayNormalVoice(SoundKey.VoiceMissionClear);
        yield return Wait.Real(2f);
        HidePage(true);
        TimeEx.PauseGame();
        UIWindowManager.Instance.OpenWindow<FighterMissionClearWindow>().SetData(kills);
    }
}
