namespace Saltwing.Game;

/// <summary>Presentation of a survival run: radio messages, and the result.</summary>
public sealed class SurvivalShow : Component
{
    /// <summary>Lines over the radio about the enemies of a wave.</summary>
    static readonly Dictionary<int, string> lines = new()
    {
        [5] = "survival-ace", [8] = "survival-crowd", [10] = "survival-ace-2", [15] = "survival-staff", [20] = "survival-last",
    };

    /// <summary>Highest wave for each mark from 1 to 7. A player who wins all waves gets an 8.</summary>
    static readonly int[] marks = [2, 5, 8, 11, 14, 17, int.MaxValue];

    /// <summary>Seconds that the two voices need for announcing the victory.</summary>
    const float CheerSeconds = 4.8f, ClearSeconds = 2f;

    bool recordTold;

    protected override void OnAwake()
    {
        this.Listen<SurvivalWaveBegan>(Comment);
        this.Listen<SurvivalEnded>(End);
    }

    void Comment(SurvivalWaveBegan wave)
    {
        if (wave.Wave == 1)
            Run(MissionFilm.Say(BasicTvProxy.Instance._msg_qx_tv_data_gk_info_r.ContainsKey(PreFightInfo.Instance.GameStageID)
                ? "survival-start-again"
                : "survival-start"));
        else if (wave.Record && !recordTold)
            Run(MissionFilm.Say("survival-record"));
        else if (lines.TryGetValue(wave.Wave, out string? line))
            Run(SayOfEnemies(line));
        recordTold |= wave.Record;
    }

    /// <summary>Speaks a line as soon as the enemies of the wave are there.</summary>
    static IEnumerator<Wait> SayOfEnemies(string line)
    {
        yield return Wait.Until(static () => FightUnitsInfo.Instance.enemyUnitMangerList.Count > 0);
        yield return Wait.For(MissionFilm.Say(line));
    }

    void End(SurvivalEnded run)
    {
        PreFightInfo.Instance.gameEnded = true;
        var result = new SurvivalBattleResult
        {
            iLevel = run.Stage, iWave = run.Waves, isWin = run.Won, iPassTime = run.Seconds, iRwd = run.Gold, isNewRecord = run.Record,
        };
        if (run.Waves > 0)
            BasicTvProxy.Instance.SendTvCheckinGkInfo(new MSG_QX_TV_CHECKIN_GK_INFO
            {
                nGKId = run.Stage, nData = run.Waves, nTimes = run.Seconds, nAddGold = result.Gold,
            });
        Run(ShowClearPage(result, run.Called));
    }

    static IEnumerator<Wait> ShowClearPage(SurvivalBattleResult result, bool called)
    {
        if (result.isWin)
        {
            // the plane still flies, and in flight the sounds of the interface are muted
            ASHelper.RestoreUISound();
            GameVoiceCtrl.Instance.PlayUIVoice(SoundKey.UiSurvivalWin);
            yield return Wait.Real(CheerSeconds);
            GameVoiceCtrl.Instance.PlayNormalVoice(SoundKey.VoiceMissionClear);
            yield return Wait.Real(ClearSeconds);
        }
        MissionShow.HidePage(true);
        TimeEx.PauseGame();
        if (called)
        {
            UIWindowManager.Instance.OpenWindow<FighterSurvivalMissionFailWindow>(null, result);
            yield break;
        }
        int mark = result.isWin ? marks.Length + 1 : Array.FindIndex(marks, most => result.iWave <= most) + 1;
        string words = "survival-grade-" + Digits.Of(mark);
        UIWindowManager.Instance.OpenWindow<FighterSurvivalMissionClearWindow>(null, result, words);
        GameVoiceCtrl.Instance.PlayChapterVoice(words, 1f, stopFirst: true);
    }
}
