namespace Saltwing.Tables;

partial class Configs
{
    public class PlayerPlaneCustomAttr : RowMap<Tables.PlayerPlaneCustomAttr>;
}

/// <summary>What sets one plane apart from the base.</summary>
public class PlayerPlaneCustomAttr : AttributeRow
{
    [Key("id"), RowOf(typeof(Configs.PlaneCode))] public string PlaneId = "default";

    public float Get(string key) => GetValue(key);

    public float GetWithBase(string key) => GetValue(key) + PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(key);
}

public class PlayerPlaneCustomAttrMgr : ConfigDataMgr<PlayerPlaneCustomAttrMgr, Configs.PlayerPlaneCustomAttr>
{
    /// <summary>A plane without a row flies with the row "default", after a log line.</summary>
    public PlayerPlaneCustomAttr Get(string planeId) => tableData.FindOrDefault(planeId, Set);
}
