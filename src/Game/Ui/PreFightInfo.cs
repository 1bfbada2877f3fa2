using System.Globalization;

namespace Saltwing.Game;

/// <summary>Settings of the next battle, and the screen that the lobby opens after it. Lives as long as the session.</summary>
public sealed class PreFightInfo : MonoSingleton<PreFightInfo>
{
    public GameModes GameMode { get; set; } = GameModes.Map_Ship;
    public int GameStageID { get; private set; }
    public int MissionIndex { get; private set; } = 1;
    public string gameBGM { get; private set; } = SoundKey.MusicBattle;

    /// <summary>Whether the battle has been decided.</summary>
    public bool gameEnded { get; set; }

    public bool jumpToSignalModeView { get; set; }

    /// <summary>The story mission that was just lost, or 0. The campaign screen selects it again.</summary>
    public int lostStage { get; set; }

    public bool jumpToHangerView { get; set; }
    public bool jumpToMainBattle { get; set; }
    public bool jumpToSingleModesView { get; set; }

    public bool PvpMode => GameMode == GameModes.Map_Pvp;

    public TerrainNames TerrainName { get; set; } = TerrainNames.Map_Islandday;

    /// <summary>Prepares a story mission. Returns false and changes nothing if the stage is unknown.</summary>
    public bool SetGameData(string stageId) => GamestageMgr.Instance.FindStage(stageId) is { } stage
        ? Take(stageId, stage.gameModeName, stage.missionIndex, stage.bgmName, stage.terrainName)
        : Refuse(stageId);

    /// <summary>Prepares a level of the survival mode in the same way.</summary>
    public bool SetSurvivalGameData(string stageId) =>
        int.TryParse(stageId, CultureInfo.InvariantCulture, out int id) && SurvivalStageMgr.Instance.GetById(id) is { } stage
            ? Take(stageId, nameof(GameModes.Map_Survival), stage.missionIndex, stage.bgmName, stage.terrainName)
            : Refuse(stageId);

    /// <summary>Prepares a battle between players. An unknown map is replaced by the islands.</summary>
    public void SetRoomGameData(int mode, int map)
    {
        string land = (MapDataMgr.Instance.tableData.Find(map)?.mapTerrain is { Length: > 0 } name ? name : nameof(TerrainNames.Map_Islandday));
        Take(Digits.Of(mode), nameof(GameModes.Map_Pvp), 1, SoundKey.MusicBattle, land);
    }

    /// <summary>Rules of a battle between players.</summary>
    public PvpModes PvpDetailMode => PvpMode && ModeDataMgr.Instance.tableData.Find(GameStageID) is { } mode ? (PvpModes)mode.detailMode : PvpModes.Normal;

    /// <summary>Makes the main menu the next screen of the lobby, until the result of a battle chooses another one.</summary>
    public void ForgetWayBack() =>
        (jumpToSignalModeView, jumpToHangerView, jumpToMainBattle, jumpToSingleModesView, lostStage) = (false, false, false, false, 0);

    public override void Release() { }

    protected override void Created() => Object.Keep();

    bool Take(string stageId, string modeName, int mission, string music, string terrainName)
    {
        if (!Enum.TryParse(modeName, out GameModes mode) || !Enum.TryParse(terrainName, out TerrainNames place))
            return Refuse(stageId);
        GameStageID = int.Parse(stageId, CultureInfo.InvariantCulture);
        GameMode = mode;
        MissionIndex = mission;
        gameBGM = music;
        TerrainName = place;
        BattleAhead.Prepare(place);
        return true;
    }

    static bool Refuse(string stageId)
    {
        Log.Error($"there is no stage {stageId} that can be played");
        NoticeMgr.Instance.ShowTip(I18n.Translate("common/battleNotLoaded"));
        return false;
    }
}
