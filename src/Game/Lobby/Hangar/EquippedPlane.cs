namespace Saltwing.Game;

/// <summary>The plane of the current loadout on the turntable, for the screens that have nothing else to show there.</summary>
static class EquippedPlane
{
    const float PedestalScale = 2.5f;

    public static void Show()
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        if (HangerPlaneMgr.Exist)
            HangerPlaneMgr.inst.CreateOnScene(GoodsType.PLANE_TYPE, loadout.nPlaneId, loadout.nSkin, Vector3.Zero, Vector3.Zero, PedestalScale);
    }

    public static void Hide()
    {
        if (HangerPlaneMgr.Exist && HangerPlaneMgr.inst.planeObj is { } shown && shown.Exists())
            shown.Active = false;
    }
}
