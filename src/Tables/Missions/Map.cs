namespace Saltwing.Tables;

partial class Configs
{
    public class Map : RowMap<MapData>;

    /// <summary>One terrain. The id is the number of its <see cref="TerrainNames"/>.</summary>
    public class MapData
    {
        [Key("id")] public int mapId;
        /// <summary>not used by the game, nor is mapModes</summary>
        [Key("name")] public string mapName = "";
        [Key("terrainName")] public string mapTerrain = "";
        [Key("icon"), Picture("icons")] public string mapIcon = "";
        [Key("title"), Shown] public string mapTitle = "";
        public int[] mapModes = [];
        [Limits(2.01)] public float farClip;
        public string spare1 = "", spare2 = "", spare5 = "";
        public int spare3, spare4;
    }
}

public class MapDataMgr : ConfigDataMgr<MapDataMgr, Configs.Map>
{
    /// <summary>Id for a random map, which has no row in the table.</summary>
    public const string RandomMap = "0";

    public Configs.MapData GetByKey(string id) => id == RandomMap ? CreateDefaultMap() : tableData.Get(id);

    public static Configs.MapData CreateDefaultMap() => new()
    {
        mapTitle = I18n.Translate("map/random"),
        mapIcon = I18n.Translate("map/randomIcon"),
    };
}
