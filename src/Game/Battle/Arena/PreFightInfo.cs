/*
 * Carries the choice of stage from the lobby into the battle. SetGameData looks the stage up and
 * fills in mode, mission, music and terrain, which FightMgr.Begin reads later, while BattleGold
 * uses GameStageID in its payment reports. Until a stage is set, the initial values describe
 * mission 1 of Map_Ship on Map_Islandday.
 */
using System.Globalization;

namespace Saltwing.Game;

/// <summary>What the next battle will be, and which screen the lobby opens after it. Lives as long as the session.</summary>
public sealed class PreFightInfo : MonoSingleton<PreFightInfo>
{
    const float NearClip = 2f, UsualFarClip = 20000f;

    TerrainNames terrain = TerrainNames.Map_Islandday;

    public GameModes GameMode { get; set; } = GameModes.Map_Ship;
    public int GameStageID { get; private set; }
    public int MissionIndex { get; private set; } = 1;
    public string gameBGM { get; private set; } = SoundKey.MusicBattle;

    /// <summary>The battle has been decided.</summary>
    public bool gameEnded { get; set; }

    public bool jumpToSignalModeView { get; set; }
    public bool jumpToHangerView { get; set; }
    public bool jumpToMainBattle { get; set; }
    public bool jumpToSingleModesView { get; set; }

    public bool PvpMode => GameMode == GameModes.Map_Pvp;

    public TerrainNames TerrainName
    {
        get => terrain;
        // Choosing a terrain also sets the camera's clip planes. The enum's number is the key into
        // the map table, and a terrain without a row gets the usual 20000.
        set
        {
            terrain = value;
            BattleCamMgr.FarClippingPlanes = MapDataMgr.GetInst().tableData.Find((int)value)?.farClip ?? UsualFarClip;
            BattleCamMgr.NearClippingPlanes = NearClip;
        }
    }

    /// <summary>Gets a story mission ready. An unknown stage changes nothing and is refused.</summary>
    public bool SetGameData(string stageId)
    {
        // Stage, mode and terrain must all be resolved before the first assignment, so that a
        // refusal leaves the previous choice whole.
        if (GamestageMgr.GetInst().FindStage(stageId) is not { } stage
            || !Enum.TryParse(stage.gameModeName, out GameModes mode)
            || !Enum.TryParse(stage.terrainName, out TerrainNames place))
        {
            MyDebug.Debug.LogError($"there is no stage {stageId} that can be played");
            return false;
        }
        GameStageID = int.Parse(stageId, CultureInfo.InvariantCulture);
        GameMode = mode;
        MissionIndex = stage.missionIndex;
        gameBGM = stage.bgmName;
        // Goes through the property, because writing the field would leave the old clip planes.
        TerrainName = place;
        BattleAhead.Prepare(place);
        return true;
    }

    public override void Release() { }

    protected override void Created() => Object.Keep();
}
