/*
 * Puts special weapons and manoeuvres into the numbered places of a loadout slot. Both handlers
 * work alike: they copy the slot's places into an array, let Judge check the request and edit the
 * array, translate the verdict into the error codes of their own message, then copy the array back
 * and save. Judge holds the rules that both share, and kind tells it which table of unlock levels
 * applies.
 */
using qxmsg;

namespace Saltwing.Server;

/// <summary>
/// Changes the two special weapons and the four manoeuvres of a loadout. The plane's level decides which ones are available. The id 0 empties a place, and an
/// item that is already in another place is swapped.
/// </summary>
public sealed class LoadoutPlaces : Module
{
    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_PLANE_CFG_SET_SPECID, MSG_QX_PLANE_CFG_SET_SPECID_R>((player, request, answer) =>
        {
            (answer.nPos, answer.nSpecIndex, answer.nSpecId) = (request.nPos, request.nSpecIndex, request.nSpecId);
            if (player.Loadout(request.nPos) is not { } slot)
            {
                answer.e = MSG_QX_PLANE_CFG_SET_SPECID_R._ERR.ERR_POS;
                return;
            }
            // Judge changes this array and not the slot, so the values must be copied back
            // afterwards. After a refusal the array is unchanged, and saving it alters nothing.
            int[] places = [slot.nSpecId0, slot.nSpecId1];
            answer.e = Judge(player, slot.nPlaneId, Loadouts.SpecialWeapon, request.nSpecId, places, request.nSpecIndex) switch
            {
                Verdict.Fits => MSG_QX_PLANE_CFG_SET_SPECID_R._ERR.SUCCEED,
                Verdict.NoPlace => MSG_QX_PLANE_CFG_SET_SPECID_R._ERR.ERR_SPEC,
                Verdict.NotForThisPlane => MSG_QX_PLANE_CFG_SET_SPECID_R._ERR.ERR_SPEC_PLANE,
                _ => MSG_QX_PLANE_CFG_SET_SPECID_R._ERR.ERR_SPEC_PLANE_LEVEL,
            };
            (slot.nSpecId0, slot.nSpecId1) = (places[0], places[1]);
            player.Save(slot);
        });

        registry.Answer<MSG_QX_PLANE_CFG_SET_MANACT, MSG_QX_PLANE_CFG_SET_MANACT_R>((player, request, answer) =>
        {
            (answer.nPos, answer.nManActIndex, answer.nManActId) = (request.nPos, request.nManActIndex, request.nManActId);
            if (player.Loadout(request.nPos) is not { } slot)
            {
                answer.e = MSG_QX_PLANE_CFG_SET_MANACT_R._ERR.ERR_POS;
                return;
            }
            int[] places = [slot.nManAct0, slot.nManAct1, slot.nManAct2, slot.nManAct3];
            // The last arm covers PlaneLevelTooLow, the only verdict not named above it. A new
            // verdict would fall into it as well.
            answer.e = Judge(player, slot.nPlaneId, Loadouts.Manoeuvre, request.nManActId, places, request.nManActIndex) switch
            {
                Verdict.Fits => MSG_QX_PLANE_CFG_SET_MANACT_R._ERR.SUCCEED,
                Verdict.NoPlace => MSG_QX_PLANE_CFG_SET_MANACT_R._ERR.MANACT_NODATA,
                Verdict.NotForThisPlane => MSG_QX_PLANE_CFG_SET_MANACT_R._ERR.ERR_MANACT_PLANE,
                _ => MSG_QX_PLANE_CFG_SET_MANACT_R._ERR.ERR_MANACT_PLANE_LEVEL,
            };
            (slot.nManAct0, slot.nManAct1, slot.nManAct2, slot.nManAct3) = (places[0], places[1], places[2], places[3]);
            player.Save(slot);
        });
    }

    enum Verdict { Fits, NoPlace, NotForThisPlane, PlaneLevelTooLow }

    /// <summary>
    /// Edits places only when the verdict is Fits; each refusal returns before the first write.
    /// </summary>
    static Verdict Judge(Player player, int plane, int kind, int id, int[] places, int index)
    {
        if (index < 0 || index >= places.Length)
            return Verdict.NoPlace;
        // Emptying needs no level check and no swap, since several places may hold 0 at once.
        if (id != 0)
        {
            if (Loadouts.LevelFor(plane, kind, id) is not { } level)
                return Verdict.NotForThisPlane;
            if (player.PlaneLevel(plane) < level)
                return Verdict.PlaneLevelTooLow;
            // With places 7, 9, 0, 0, a request for 9 at index 0 finds it at index 1, moves 7
            // there and gives 9, 7, 0, 0. This keeps an item from being in two places. If it is
            // already at the requested index, nothing changes.
            int old = Array.IndexOf(places, id);
            if (old >= 0)
                places[old] = places[index];
        }
        places[index] = id;
        return Verdict.Fits;
    }
}
