namespace Saltwing.Game;

/// <summary>The client's data of its player: what the server has sent and what is selected. Answer
/// handlers write it, screens and battles read it.</summary>
public static partial class GameDataManager
{
    sealed class Store
    {
        public readonly BasicPlayerInfo Player = new();
        public readonly Dictionary<int, MSG_QX_GAME_UPDATE_PLANE_R> Planes = [];
        public readonly Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> Items = [], Missiles = [], Cannons = [], Skins = [],
            Chips = [], Boxes = [];
        public readonly Dictionary<int, int> Stages = [], Events = [], Shots = [];
        public readonly Dictionary<int, List<Configs.MapData>> ModeMaps = [];
        public Action? Forgotten, ToldAnew;

        public int SingleMode, SelectedSingleMode, Mode, Map, KeyId, GameId;
        public bool Connected, NewClient, ActivitiesNotSeen = true, SeenMainMenu;
    }

    static Store Data => Session.Get<Store>();

    public static BasicPlayerInfo basicPlayerInfo => Data.Player;

    // Items by id. The dictionaries of single kinds hold the same records as itemInfoDic.
    public static Dictionary<int, MSG_QX_GAME_UPDATE_PLANE_R> planeInfoDic => Data.Planes;
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> itemInfoDic => Data.Items;
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> missileAttrInfoDic => Data.Missiles;
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> cannonAttrInfoDic => Data.Cannons;
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> skinInfoDic => Data.Skins;
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> chipInfoDic => Data.Chips;
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> boxInfoDic => Data.Boxes;

    /// <summary>Cleared stages, by id.</summary>
    public static Dictionary<int, int> gameDataStageDic => Data.Stages;

    public static Dictionary<int, int> GameEventDic => Data.Events;

    public static int curSingleModeId { get => Data.SingleMode; set => Data.SingleMode = value; }
    public static int curSelectSingleModeId { get => Data.SelectedSingleMode; set => Data.SelectedSingleMode = value; }
    public static int curSelectModeID { get => Data.Mode; set => Data.Mode = value; }
    public static int curSelectMapID { get => Data.Map; set => Data.Map = value; }

    /// <summary>Whether the game server was reached before. The lobby is loaded only once.</summary>
    public static bool FirstConnectSuccessful { get => Data.Connected; set => Data.Connected = value; }
    public static bool IsNewClient { get => Data.NewClient; set => Data.NewClient = value; }
    public static bool isFirstOpenActWindow { get => Data.ActivitiesNotSeen; set => Data.ActivitiesNotSeen = value; }

    /// <summary>True after the first visit to the main menu, against its name.</summary>
    public static bool isFirstEnterMainmenu { get => Data.SeenMainMenu; set => Data.SeenMainMenu = value; }

    // In percent. Nothing in the game uses these two: it asks the settings.
    public static int SetMusicValue { get => Settings.MusicVolume.Value; set => Settings.MusicVolume.Value = value; }
    public static int SetSoundEffectValue { get => Settings.EffectVolume.Value; set => Settings.EffectVolume.Value = value; }

    public static int nKeyId { get => Data.KeyId; set => Data.KeyId = value; }
    public static int nGameId { get => Data.GameId; set => Data.GameId = value; }

    /// <summary>Raised when another account has logged in and the old player's data must go.</summary>
    public static event Action? PlayerForgotten
    {
        add => Data.Forgotten += value;
        remove => Data.Forgotten -= value;
    }

    /// <summary>Raised when a login begins to send all data of the player again, so that older data is void.</summary>
    public static event Action? ToldAnew
    {
        add => Data.ToldAnew += value;
        remove => Data.ToldAnew -= value;
    }

    /// <summary>Restores the last mode and map for battles between players.</summary>
    public static void LoadModeSelection() =>
        (curSelectModeID, curSelectMapID) = (Settings.SelectedMode.Value, Settings.SelectedMap.Value);

    internal static void BeginAnew()
    {
        ForgetTold(Data);
        Data.ToldAnew?.Invoke();
    }

    internal static void ForgetPlayer()
    {
        Store data = Data;
        data.Player.Forget();
        ForgetTold(data);
        data.Shots.Clear();
        data.SelectedSingleMode = 0;
        data.Forgotten?.Invoke();
    }

    static void ForgetTold(Store data)
    {
        data.Planes.Clear();
        foreach (Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> items in
            new[] { data.Items, data.Missiles, data.Cannons, data.Skins, data.Chips, data.Boxes })
            items.Clear();
        data.Stages.Clear();
        data.Events.Clear();
        data.SingleMode = 0;
    }
}
