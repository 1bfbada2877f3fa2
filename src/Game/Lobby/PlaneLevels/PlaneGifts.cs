/*
 * Turns a reward row of a plane's level into the name, text, description and picture that the
 * screens show. A row's giveType decides what giveValue means, for example an id in the table of
 * special weapons or a plain level. Ids that are missing from a table give empty names and
 * descriptions.
 */
namespace Saltwing.Game;

/// <summary>Rewards for the levels of planes.</summary>
static class PlaneGifts
{
    /// <summary>
    /// Values of giveType. Text also appends the number to a translation key, as in "plane/gift3",
    /// so a new kind needs its own translation.
    /// </summary>
    public const int Special = 1, Manoeuvre = 2, Skin = 3, PartLevel = 4, Item = 5;

    static string PartLevelIcon => ResPaths.IconBadge + parameterMagr.Instance.GetById(parameterMagr.PartLevelIcon).text;

    /// <summary>The reward of a level that is announced.</summary>
    public static Configs.planeMasterData? Of(int plane, int level) => PlaneMasterMgr.Instance.GetById(plane, level, 1);

    public static string Name(Configs.planeMasterData gift) => gift.giveType switch
    {
        Special => SpecialWeaponMgr.Instance.GetById(gift.giveValue)?.name,
        Manoeuvre => ManeuverActionMgr.Instance.GetById(gift.giveValue)?.name,
        Skin => PlaneSkinMgr.Instance.tableData.Find(gift.giveValue)?.name,
        PartLevel => I18n.Translate("plane/partLevel", gift.giveValue),
        Item => ItemMgr.Instance.GetById(gift.giveValue)?.name,
        _ => null,
    } ?? "";

    public static string Text(Configs.planeMasterData gift) => I18n.Translate("plane/gift" + gift.giveType, Name(gift), gift.giveNum);

    /// <summary>
    /// For PartLevel, giveValue is a level and not an id, so it must not reach the item table.
    /// </summary>
    public static string Description(Configs.planeMasterData gift) => gift.giveType == PartLevel
        ? I18n.Translate("plane/partLevelNote", gift.giveValue)
        : ItemMgr.Instance.GetById(gift.giveValue)?.desc ?? "";

    public static string Picture(Configs.planeMasterData gift) => gift.giveType switch
    {
        Special => ResPaths.IconSpecial + SpecialWeaponMgr.Instance.GetById(gift.giveValue)?.icon,
        Manoeuvre => ResPaths.IconManoeuvre + ManeuverActionMgr.Instance.GetById(gift.giveValue)?.icon,
        Skin => ResPaths.IconSkin + PlaneSkinMgr.Instance.tableData.Find(gift.giveValue)?.icon,
        PartLevel => PartLevelIcon,
        _ => ItemURLUtil.GetItemUrl(gift.giveValue),
    };
}
