namespace Saltwing.Game;

/// <summary>The seven parts of the player's planes, from the server's last data.</summary>
public static class PartDataMgr
{
    /// <summary>The value that each part raises most.</summary>
    static readonly string[] mainAttributes =
    [
        PAttrType.Damage, PAttrType.MissileTurnRate, PAttrType.Hp, PAttrType.RotateSpeed, PAttrType.Speed, PAttrType.Interference, PAttrType.MissileFireRate,
    ];

    static readonly string[] icons = ["fire-control", "radar", "fuselage", "wing", "engine", "coating", "cooling"];

    public static MSG_QX_GAME_UPDATE_PLANE_R._CHIP? GetPartRecord(int planeId, int part) =>
        GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.ltData.ElementAtOrDefault(part);

    public static int GetPartLevel(int planeId, int part) => GetPartRecord(planeId, part)?.nLevel ?? 0;

    /// <summary>Fitted refits in the order of the parts.</summary>
    public static List<int> GetMountedRefitIds(int planeId) =>
        [.. GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.ltData.Select(part => part.nTZId).Where(id => id != 0) ?? []];

    public static Dictionary<string, float> GetRefitPercentAttrs(int planeId) => Fittings.RefitPercents(GetMountedRefitIds(planeId));

    public static string GetPartName(int part) => I18n.Translate("part/" + (PlaneUpGradeType)part);

    public static string GetPartIcon(int part) => ResPaths.IconBadge + icons[part];

    /// <summary>Nothing in the game calls it.</summary>
    public static string GetPartMainAttrName(int part) => mainAttributes.ElementAtOrDefault(part) ?? mainAttributes[0];
}
