namespace Saltwing.Game;

/// <summary>Shows the plane of a loadout with all its weapons on the turntable.</summary>
static class EquippedPlane
{
    public static void Show() => Show(BasicPlaneProxy.Instance.curEquipedPlaneData);

    /// <param name="keepsView">true if the screen sets the camera itself</param>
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
