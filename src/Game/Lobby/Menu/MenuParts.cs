using Saltwing.Engine.Ui;

namespace Saltwing.Game.MainMenu;

partial class PlaneCard
{
    /// <summary>Shows the plane of a loadout, or hides the card without one.</summary>
    public void SetData(MSG_QX_PLANE_CFG_DATA_R loadout)
    {
        Configs.PlaneCodeData? plane = PlaneConfigureMgr.Instance.tableData.Find(loadout.nPlaneId);
        Visible = plane is not null;
        if (plane is null)
            return;
        txtPlane.Text = plane.name;
        txtKind.Text = PlaneSkinMgr.Instance.tableData.Find(loadout.nSkin == 0 ? plane.defaultSkinId : loadout.nSkin)?.name ?? "";
        txtLevel.Text = I18n.Translate("menu/level", GameDataManager.planeInfoDic.GetValueOrDefault(loadout.nPlaneId)?.nLevel ?? 1);
        stars.Look = "stars" + Math.Clamp(ItemMgr.Instance.GetById(loadout.nPlaneId)?.quality ?? 1, 1, 5);
    }
}

partial class MainHeadCom
{
    /// <summary>Focusable, because a click on it opens the player's profile.</summary>
    public override bool Focusable => true;
}
