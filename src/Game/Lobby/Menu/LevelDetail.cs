/*
 * Fills two columns with the names of plane, missile and cannon: the player's own on the left, the
 * recommended ones on the right. If the stage lends a plane, both columns show that plane instead,
 * and the player's equipment is not read.
 */
namespace Saltwing.Game.SingleModesView;

/// <summary>Compares the player's loadout with the recommended one.</summary>
partial class SingleModesLevelDetailCom
{
    /// <param name="advised">ids of plane, missile and cannon, separated by bars</param>
    public void ShowArms(string advised)
    {
        if (StageRules.LendsPlane(advised))
        {
            string lent = advised.Split('|')[0];
            Show(singleDetailLeftCom, lent, "", "");
            Show(singleDetailRightCom, lent, "", "");
            return;
        }
        MSG_QX_PLANE_CFG_DATA_R own = BasicPlaneProxy.Instance.curEquipedPlaneData;
        Show(singleDetailLeftCom, Digits.Of(own.nPlaneId), Digits.Of(own.nMisId), Digits.Of(own.nCanId));
        // Matches exactly three parts.
        if (advised.Split('|') is [var plane, var missile, var cannon])
            Show(singleDetailRightCom, plane, missile, cannon);
    }

    static void Show(SingleModesLevelMessageCom column, string plane, string missile, string cannon)
    {
        column.txtItem_1.Text = PlaneConfigureMgr.Instance.GetPlaneCode(plane)?.name ?? "";
        column.txtItem_2.Text = Weapon(missile);
        column.txtItem_3.Text = Weapon(cannon);
    }

    /// <summary>
    /// An id that isn't a number gives a dash. A number unknown to the table gets the fallback
    /// instead of a name.
    /// </summary>
    static string Weapon(string id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? WeaponAttrMgr.Instance.Find(number)?.name ?? "" : "–";
}
