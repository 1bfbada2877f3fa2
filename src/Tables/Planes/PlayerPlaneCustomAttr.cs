namespace Saltwing.Tables;

partial class Configs
{
    public class PlayerPlaneCustomAttr : RowMap<Tables.PlayerPlaneCustomAttr>;
}

/// <summary>Differences of a plane from the base attributes.</summary>
public class PlayerPlaneCustomAttr : AttributeRow
{
    [Key("id"), RowOf(typeof(Configs.PlaneCode))] public string PlaneId = "default";

    public float Get(string key) => GetValue(key);

    /// <summary>Nothing in the game calls it.</summary>
    public float GetWithBase(string key) => GetValue(key) + PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(key);
}

public class PlayerPlaneCustomAttrMgr : ConfigDataMgr<PlayerPlaneCustomAttrMgr, Configs.PlayerPlaneCustomAttr>
{
    /// <summary>Attributes of a plane. If there are none, an error is logged and the row "default" is returned.</summary>
    public PlayerPlaneCustomAttr Get(string planeId) => tableData.FindOrDefault(planeId, Set);
}
