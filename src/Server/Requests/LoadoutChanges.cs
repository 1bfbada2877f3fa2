/*
 * Handles the requests that activate a loadout slot or change its plane, missile, cannon, skin or
 * chip page. Each handler first copies the request's values into the answer, then loads the slot,
 * checks the new value and saves the slot. A refused request sets an error and leaves the slot as
 * it was; an accepted one leaves the answer's error at its initial value. Skins and chip pages are
 * checked against the plane that is in the slot at that time, so the plane has to be chosen before
 * them.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Changes of a loadout slot. The editor offers everything that the player owns; the server checks what fits.</summary>
public sealed class LoadoutChanges : Module
{
    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_PLANE_CFG_SET_EQUP, MSG_QX_PLANE_CFG_SET_EQUP_R>((player, request, answer) =>
        {
            answer.nPos = request.nPos;
            if (player.Loadout(request.nPos) is not { } slot)
            {
                answer.e = MSG_QX_PLANE_CFG_SET_EQUP_R._ERR.ERR_POS;
                return;
            }
            MSG_QX_PLANE_CFG_DATA_R old = player.ActiveLoadout();
            // The active slot was asked for again, so there is nothing to switch, and the request
            // still counts as a success.
            if (old.nPos == slot.nPos)
                return;
            // The old slot is cleared and saved before the new one is marked, so a switch from
            // slot 0 to slot 2 ends with only slot 2 active. ActiveLoadout has to be read before
            // this, because it tells which slot to clear.
            old.nEqup = 0;
            player.Save(old);
            slot.nEqup = 1;
            player.Save(slot);
        });

        registry.Answer<MSG_QX_PLANE_CFG_SET_PLANE, MSG_QX_PLANE_CFG_SET_PLANE_R>((player, request, answer) =>
        {
            (answer.nPos, answer.nPlaneId) = (request.nPos, request.nPlaneId);
            // A plane level of 0 means that the player does not have the plane.
            if (player.Loadout(request.nPos) is not { } slot)
                answer.e = MSG_QX_PLANE_CFG_SET_PLANE_R._ERR.ERR_POS;
            else if (player.PlaneLevel(request.nPlaneId) == 0)
                answer.e = MSG_QX_PLANE_CFG_SET_PLANE_R._ERR.ERR_PLANE;
            else if (slot.nPlaneId != request.nPlaneId)
            {
                // Other fields of a slot, such as skin and chip page, belong to a plane, so the
                // change goes through SetPlane instead of a plain assignment to nPlaneId.
                player.SetPlane(slot, request.nPlaneId);
                player.Save(slot);
            }
        });

        registry.Answer<MSG_QX_PLANE_CFG_SET_MISID, MSG_QX_PLANE_CFG_SET_MISID_R>((player, request, answer) =>
        {
            (answer.nPos, answer.nMisId) = (request.nPos, request.nMisId);
            // A missile only has to be owned and of the right type; it is not compared with the
            // slot's plane. The cannon below follows the same rule.
            if (player.Loadout(request.nPos) is not { } slot)
                answer.e = MSG_QX_PLANE_CFG_SET_MISID_R._ERR.ERR_POS;
            else if (!player.Owns(request.nMisId, GoodsType.MISSILE_TYPE))
                answer.e = MSG_QX_PLANE_CFG_SET_MISID_R._ERR.ERR_MIS;
            else
            {
                slot.nMisId = request.nMisId;
                player.Save(slot);
            }
        });

        registry.Answer<MSG_QX_PLANE_CFG_SET_CANID, MSG_QX_PLANE_CFG_SET_CANID_R>((player, request, answer) =>
        {
            (answer.nPos, answer.nCanId) = (request.nPos, request.nCanId);
            if (player.Loadout(request.nPos) is not { } slot)
                answer.e = MSG_QX_PLANE_CFG_SET_CANID_R._ERR.ERR_POS;
            else if (!player.Owns(request.nCanId, GoodsType.CANNON_TYPE))
                answer.e = MSG_QX_PLANE_CFG_SET_CANID_R._ERR.ERR_CAN;
            else
            {
                slot.nCanId = request.nCanId;
                player.Save(slot);
            }
        });

        registry.Answer<MSG_QX_PLANE_CFG_SET_SKIN, MSG_QX_PLANE_CFG_SET_SKIN_R>((player, request, answer) =>
        {
            (answer.nPos, answer.nSkin) = (request.nPos, request.nSkin);
            // The table keeps planeId as text, hence the ToString: a skin with planeId "12" fits
            // only a slot with plane 12. A skin without a row yields null, which equals no plane
            // and is refused too.
            if (player.Loadout(request.nPos) is not { } slot)
                answer.e = MSG_QX_PLANE_CFG_SET_SKIN_R._ERR.ERR_POS;
            else if (!player.Owns(request.nSkin, GoodsType.SKIN_TYPE))
                answer.e = MSG_QX_PLANE_CFG_SET_SKIN_R._ERR.ERR_SKIN;
            else if (PlaneSkinMgr.Instance.tableData.Find(request.nSkin)?.planeId != slot.nPlaneId.ToString())
                answer.e = MSG_QX_PLANE_CFG_SET_SKIN_R._ERR.ERR_SKIN_PLANE;
            else
            {
                slot.nSkin = request.nSkin;
                player.Save(slot);
                // The skin is also stored with the plane itself, outside the slot, so the planes
                // have to be sent again.
                player.Data.Run($"UPDATE plane SET skin = {slot.nSkin} WHERE player = {player.Id} AND id = {slot.nPlaneId}");
                player.SendPlanes(slot.nPlaneId);
            }
        });

        registry.Answer<MSG_QX_PLANE_CFG_SET_CHIPPAGE, MSG_QX_PLANE_CFG_SET_CHIPPAGE_R>((player, request, answer) =>
        {
            (answer.nPos, answer.nChipPage) = (request.nPos, request.nChipPage);
            // The page must exist for this player and for the plane in this slot. The query gives
            // 0 when there is no such row.
            if (player.Loadout(request.nPos) is not { } slot)
                answer.e = MSG_QX_PLANE_CFG_SET_CHIPPAGE_R._ERR.ERR_POS;
            else if (player.Data.One<long>(
                $"SELECT 1 FROM chip_page WHERE player = {player.Id} AND plane = {slot.nPlaneId} AND page = {request.nChipPage}") == 0)
                answer.e = MSG_QX_PLANE_CFG_SET_CHIPPAGE_R._ERR.ERR_CHIPPAGE;
            else
            {
                slot.nChipPage = request.nChipPage;
                player.Save(slot);
            }
        });
    }
}
