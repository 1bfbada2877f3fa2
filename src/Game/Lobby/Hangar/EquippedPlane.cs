namespace Saltwing.Game;

/// <summary>The plane of the current loadout on the turntable, for the screens that have nothing else to show there.</summary>
static class EquippedPlane
{
    public static void Show() => Show(BasicPlaneProxy.Instance.curEquipedPlaneData);

    public static void Show(MSG_QX_PLANE_CFG_DATA_R loadout)
    {
        if (HangerPlaneMgr.Exist)
            HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.PLANE_TYPE, loadout.nPlaneId, loadout.nSkin);
    }

    public static void Hide()
    {
        if (HangerPlaneMgr.Exist && HangerPlaneMgr.Instance.planeObj is { } shown && shown.Exists())
            shown.Active = false;
    }
}
