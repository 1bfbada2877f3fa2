namespace Saltwing.Game;

/// <summary>Prefixes of the paths of templates, pictures and screens, which are followed by a name, and the ending of screens.</summary>
public static class ResPaths
{
    public const string Cutscene = "cutscenes/";
    public const string WeaponMount = "mounts/";
    public const string UiPackageBaseUri = "ui/";
    public const string UiPackageSuffix = ".ui";

    // Pictures of the interface: "item:" for painted objects, "plane:" for planes, "icon:" for line drawings.
    public const string IconItem = "item:";
    public const string IconWeapon = "item:";
    public const string IconSpecial = "item:";
    public const string RefitPicture = "item:";
    public const string IconChip = "item:";
    public const string IconSkin = "plane:";
    public const string IconManoeuvre = "icon:move-";
    public const string IconBadge = "icon:";
    public const string IconBuff = "icon:buff-";
    public const string IconTeamBuff = "icon:";
    public const string IconActivities = "icon:activities-";
    public const string PictureChapter = "live:";
}
