namespace Saltwing.Game;

/// <summary>The plane of a loadout on the turntable with all its arms, for the screens that have nothing else to show there.</summary>
static class EquippedPlane
{
    public static void Show() => Show(BasicPlaneProxy.Instance.curEquipedPlaneData);

    /// <param name="keepsView">the screen looks at it from a place of its own</param>
    public static void Show(MSG_QX_PLANE_CFG_DATA_R loadout, bool keepsView = false)
    {
        if (!HangerPlaneMgr.Exist)
            return;
        HangerPlaneMgr.Instance.isSetCamera = !keepsView;
        HangerPlaneMgr.Instance.ShowArmed(loadout);
        HangerPlaneMgr.Instance.isSetCamera = true;
    }

    public static void HideHangarModel()
    {
        if (HangerPlaneMgr.Exist && HangerPlaneMgr.Instance.planeObj is { } shown && shown.Exists())
            shown.Active = false;
    }
}
