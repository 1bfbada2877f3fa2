namespace Saltwing.Game;

/// <summary>All values that the game keeps between two starts. The names are also those in the settings files.</summary>
public static class Settings
{
    // settings in the settings window
    public static readonly Setting<int> MusicVolume = new(nameof(MusicVolume), usual: 100, ofMachine: true);
    public static readonly Setting<int> EffectVolume = new(nameof(EffectVolume), usual: 100, ofMachine: true);

    /// <summary>Steering: 0 flies where the mouse points, 1 pushes a stick with the mouse, 2 tilts the tablet.</summary>
    public static readonly Setting<int> CtrlType = new(nameof(CtrlType), usual: 0, ofMachine: true);

    /// <summary>True if fingers swipe for manoeuvres instead of pressing a button.</summary>
    public static readonly Setting<bool> AeroType = new(nameof(AeroType), usual: false, ofMachine: true);
    public static readonly Setting<bool> YReversal = new(nameof(YReversal), usual: false, ofMachine: true);
    public static readonly Setting<float> JoyAcc = new(nameof(JoyAcc), usual: 20f, ofMachine: true);
    public static readonly Setting<bool> JoyAccFixed = new(nameof(JoyAccFixed), usual: false, ofMachine: true, byDefaults: false);
    public static readonly Setting<string> TiltReference = new(nameof(TiltReference), usual: "", ofMachine: true, byDefaults: false); // neutral tilt
    public static readonly Setting<int> GameFrame = new(nameof(GameFrame), usual: 60, ofMachine: true);

    // by default these have the values of the options with which the game was started
    public static readonly Setting<string> PictureDetail = new(nameof(PictureDetail), () => World.Current.View.Quality.Name, ofMachine: true, byDefaults: false);
    public static readonly Setting<bool> FullScreen = new(nameof(FullScreen), () => World.Current.View.FullScreen, ofMachine: true, byDefaults: false);
    public static readonly Setting<string> Language = new(nameof(Language), () => Constant.USER_LANGUAGE.ToString(), ofMachine: true, byDefaults: false);

    // the way to servers
    public static readonly Setting<string> AccountId = new(nameof(AccountId), usual: "", ofMachine: true);
    public static readonly Setting<string> ServerKey = new(nameof(ServerKey), usual: "", ofMachine: true); // for each server
    public static readonly Setting<string> OpenReports = new(nameof(OpenReports), usual: "", ofMachine: true); // for each player at a server

    // last state of the window
    public static readonly Setting<string> WindowSize = new(nameof(WindowSize), usual: "", ofMachine: true, byDefaults: false);
    public static readonly Setting<bool> WindowMaximised = new(nameof(WindowMaximised), usual: false, ofMachine: true, byDefaults: false);

    // last choices of the player
    public static readonly Setting<int> SelectedMode = new(nameof(SelectedMode), usual: Rows.Duel);
    public static readonly Setting<int> SelectedMap = new(nameof(SelectedMap), usual: Rows.FirstMap);
    public static readonly Setting<int> LastStage = new(nameof(LastStage), usual: 0);
    public static readonly Setting<int> LastSurvivalStage = new(nameof(LastSurvivalStage), usual: 0);
    public static readonly Setting<int> StageProgress = new(nameof(StageProgress), usual: 0);
    public static readonly Setting<int> MissionProgress = new(nameof(MissionProgress), usual: 0); // for each mission
    public static readonly Setting<string> LastPlaneModel = new(nameof(LastPlaneModel), usual: "kestrel");
    public static readonly Setting<string> LastRoomName = new(nameof(LastRoomName), usual: "");

    // events that are shown or counted only once
    public static readonly Setting<bool> TutorialDone = new(nameof(TutorialDone), usual: false);
    public static readonly Setting<bool> TutorialPageShown = new(nameof(TutorialPageShown), usual: false);
    public static readonly Setting<bool> TutorialStartSent = new(nameof(TutorialStartSent), usual: false); // for each player
    public static readonly Setting<bool> TutorialEndSent = new(nameof(TutorialEndSent), usual: false); // for each player
    public static readonly Setting<int> HangarGuideStep = new(nameof(HangarGuideStep), usual: 0); // for each player
    public static readonly Setting<bool> JobsGuideShown = new(nameof(JobsGuideShown), usual: false); // for each player
    public static readonly Setting<bool> FirstBattleSent = new(nameof(FirstBattleSent), usual: false);
    public static readonly Setting<bool> MissionFirstLoss = new(nameof(MissionFirstLoss), usual: false); // for each mission
    public static readonly Setting<bool> MissionFirstWin = new(nameof(MissionFirstWin), usual: false); // for each mission

    /// <summary>True if an entry of the settings file is kept when the account is deleted. Its key begins with that of its setting.</summary>
    public static bool OutlivesAccount(string key) => typeof(Settings).GetFields().Select(field => (Setting)field.GetValue(null)!)
        .Where(setting => key.StartsWith(setting.Key, StringComparison.Ordinal)).MaxBy(setting => setting.Key.Length) is { OfMachine: true };
}
