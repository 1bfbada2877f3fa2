namespace Saltwing.Game;

/// <summary>The player's loadouts as the server keeps them.</summary>
public sealed partial class BasicPlaneProxy : Singleton<BasicPlaneProxy>
{
    /// <summary>By the position of their slot. A record is never changed, only replaced.</summary>
    public Dictionary<int, MSG_QX_PLANE_CFG_DATA_R> planeCfgDataDic { get; } = [];

    /// <summary>What the player takes into battle.</summary>
    public MSG_QX_PLANE_CFG_DATA_R curEquipedPlaneData { get; set; } = new();

    public BasicPlaneProxy() => GameDataManager.PlayerForgotten += () =>
    {
        planeCfgDataDic.Clear();
        curEquipedPlaneData = new();
    };
}
