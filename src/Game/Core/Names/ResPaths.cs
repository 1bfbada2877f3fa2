namespace Saltwing.Game;

/// <summary>Where templates, pictures and tables are found. Each is followed by a name.</summary>
public static class ResPaths
{
    /// <summary>One template for each pool of <see cref="FightConst"/>.</summary>
    public const string PoolTemplate = "pools/";
    public const string Cutscene = "cutscenes/";
    public const string WeaponMount = "mounts/";
    public const string Building = "buildings/";
    public const string SkinMaterial = "skins/";
    public const string Config = "tables/";

    // Pictures, as addresses of the user interface.
    public const string RefitPicture = "ui://Pictures/refit_";
    public const string IconItem = "ui://Icons/item_";
    public const string IconBadge = "ui://Icons/badge_";
    public const string IconWeapon = "ui://Icons/weapon_";
    public const string IconSpecial = "ui://Icons/special_";
    public const string IconManoeuvre = "ui://Icons/manoeuvre_";
    public const string PictureSpecial = "ui://Pictures/special_";
    public const string PictureManoeuvre = "ui://Pictures/manoeuvre_";
    public const string IconSkin = "ui://Icons/skin_";
    public const string IconBuff = "ui://Icons/buff_";
    public const string FrameBuff = "ui://Icons/buffframe_"; // quality 1 to 3
    public const string IconTeamBuff = "ui://Icons/teambuff_";
    public const string IconChip = "ui://Icons/chip_";
    public const string FrameChip = "ui://Icons/chipframe_"; // colour 0 to 3
    public const string PictureChapter = "ui://Pictures/chapter_";
    public const string MapChapter = "ui://Pictures/chaptermap_"; // chapter number
    public const string IconMap = "ui://Icons/map_";
    public const string Banner = "ui://Pictures/banner_"; // 1 to 3

    /// <summary>The class of a story mission, by its index from 0 to 20.</summary>
    public const string MissionScript = "MapCtl_Stroy_";
}
