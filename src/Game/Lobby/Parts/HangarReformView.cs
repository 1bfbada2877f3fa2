/*
 * Shows one plane read-only: its values, a row for each part and the model in the hangar. Build
 * fixes the plane once, and Redraw reads everything else anew from the player's plane data and the
 * tables. Changes are made elsewhere: the button opens the part function for the same plane.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The values of a plane, and its seven parts with level and refit. Parameter: the plane.</summary>
public sealed class HangarReformView : Screen<Hangar.HangarReformFrame>
{
    int planeId;

    protected override void Build()
    {
        // Without a parameter the equipped plane is shown.
        planeId = Given(0, BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId);
        Pane.btnGet.OnClick.Add(OnGetClick);
        Pane.btnGet.Title = I18n.Translate("part/refit");
        HangerPlaneMgr.TurnBy(Pane.planeRotControl);
    }

    void OnGetClick() => GameDataManager.OpenFunction(FunctionOpenType.PART, Close, null, planeId);

    protected override void Redraw()
    {
        Pane.txtPlaneName.Text = PlaneConfigureMgr.Instance.GetPlaneCode(planeId.ToString(CultureInfo.InvariantCulture))?.name ?? "";
        Hangar.HangarReformLeftAttrCom values = Pane.leftAttrCom;
        Hangar.HangarMainEntryCom.ShowPlane(planeId, values.hpCom, values.speedCom, values.flexibleCom, values.energyCom, values.missileDamageCom,
            values.gunDamageCom);
        Hangar.HangarReformRightCom parts = Pane.rightCom;
        // The position in this array is the part number that PartDataMgr expects, so the order of
        // the rows must not change.
        Hangar.HangarReformListItemCom[] rows = [parts.item_1, parts.item_2, parts.item_3, parts.item_4, parts.item_5, parts.item_6, parts.item_7];
        for (int part = 0; part < rows.Length; part++)
        {
            // The record is null if the player has no data for the plane or the part. The row then
            // shows level 0, and id 0 stands for no refit, which gives the part's own icon and the
            // text for an empty place.
            MSG_QX_GAME_UPDATE_PLANE_R._CHIP? record = PartDataMgr.GetPartRecord(planeId, part);
            Configs.EquipmentData? refit = EquipmentMgr.Instance.GetById(record?.nTZId ?? 0);
            rows[part].title.Text = PartDataMgr.GetPartName(part);
            rows[part].txtLv.Text = I18n.Translate("menu/level", record?.nLevel ?? 0);
            rows[part].txtName.Text = refit?.name ?? I18n.Translate("part/noRefit");
            rows[part].imgLoader.Url = refit is null ? PartDataMgr.GetPartIcon(part) : ResPaths.RefitPicture + refit.icon;
        }
        if (HangerPlaneMgr.Exist)
            HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.PLANE_TYPE, planeId, GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.nSkinId ?? 0);
    }
}
