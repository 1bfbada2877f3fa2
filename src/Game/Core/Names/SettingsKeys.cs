namespace Saltwing.Game;

/// <summary>Keys of the settings store, with type and default. "+ user" and the like: the number follows the key.</summary>
public static class SettingsKeys
{
    public const string MusicVolume = nameof(MusicVolume); // int 100
    public const string EffectVolume = nameof(EffectVolume); // int 100
    public const string CtrlType = nameof(CtrlType); // int 0 (0 the plane flies where the mouse points, 1 the mouse pushes a stick)
    public const string AeroType = nameof(AeroType); // int 0 (0 button, 1 swipe)
    public const string YReversal = nameof(YReversal); // int 0 (1 on)
    public const string JoyAcc = nameof(JoyAcc); // float 20
    public const string JoyAccFixed = nameof(JoyAccFixed); // int 0 (1 fixed)
    public const string GameFrame = nameof(GameFrame); // int 60
    public const string SelectedMode = nameof(SelectedMode); // int 10001
    public const string SelectedMap = nameof(SelectedMap); // int 101
    public const string LastStage = nameof(LastStage); // int
    public const string LastSurvivalStage = nameof(LastSurvivalStage); // int
    public const string StageProgress = nameof(StageProgress); // int 0
    public const string OpenReports = nameof(OpenReports); // text, absent + user and server
    public const string TutorialDone = nameof(TutorialDone); // int, absent
    public const string TutorialPageShown = nameof(TutorialPageShown); // int, absent
    public const string TutorialStartSent = nameof(TutorialStartSent); // int, absent + user
    public const string TutorialEndSent = nameof(TutorialEndSent); // int, absent + user
    public const string HangarGuideStep = nameof(HangarGuideStep); // int 0 + user
    public const string JobsGuideShown = nameof(JobsGuideShown); // int, absent + user
    public const string FirstBattleSent = nameof(FirstBattleSent); // int, absent
    public const string MissionFirstLoss = nameof(MissionFirstLoss); // int, absent + mission
    public const string MissionFirstWin = nameof(MissionFirstWin); // int, absent + mission
    public const string MissionProgress = nameof(MissionProgress); // int, absent + mission
    public const string ServerKey = nameof(ServerKey); // text, absent + server
    public const string AccountId = nameof(AccountId); // text
    public const string PictureDetail = nameof(PictureDetail); // text "normal" (low, normal, high)
    public const string FullScreen = nameof(FullScreen); // int 0 (1 on)
    public const string Language = nameof(Language); // text, absent: that of the desktop
    public const string LastPlaneModel = nameof(LastPlaneModel); // text
    public const string LastRoomName = nameof(LastRoomName); // text

    /// <summary>Keys of this machine, its hands and its ways to servers, which are there whoever plays.</summary>
    static readonly string[] lasting =
    [
        MusicVolume, EffectVolume, CtrlType, AeroType, YReversal, JoyAcc, GameFrame, PictureDetail, FullScreen, Language,
        AccountId, ServerKey, OpenReports,
    ];

    public static bool OutlivesAccount(string key) => lasting.Any(key.StartsWith);
}
