/*
 * Lets planes grow: items and battles give them experience, payments raise their parts, and refits
 * are fitted to parts. Feed and GainExperience both end in SetExperience, which works out the new
 * level, stores it, sends the plane and then hands out the goods of the levels gained. RaisePart
 * checks and pays for one part level, and its result goes straight into the answer. Handlers that
 * change a part also call HasRefitted, while Did reports feeding and part raising as deeds.
 * IsPossible tells whether such a deed is still within reach.
 */
using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Plane experience, part levels and refits.</summary>
public sealed class PlaneGrowth : Module
{
    /// <summary>
    /// The unlock type by which RaisePart asks PlaneMasterMgr for the rows that limit part levels.
    /// </summary>
    const int PartLevelUnlock = 4;

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_PLANE_USE_ITEM_LEVEL, MSG_QX_PLANE_USE_ITEM_LEVEL_R>((player, request, answer) =>
        {
            answer.nPlaneId = request.nPlaneId;
            // Level 0 stands for a plane that the player does not have. The level is passed on to
            // Feed, which relies on it being above 0 and below the highest.
            int level = player.PlaneLevel(request.nPlaneId);
            if (level == 0)
                answer.e = MSG_QX_PLANE_USE_ITEM_LEVEL_R._ERR.NO_PLANE;
            else if (level >= PlaneLvMgr.Highest)
                answer.e = MSG_QX_PLANE_USE_ITEM_LEVEL_R._ERR.LEVEL_FULL;
            else if (!Feed(player, request, level))
                answer.e = MSG_QX_PLANE_USE_ITEM_LEVEL_R._ERR.ERR_PLANEEXP;
            else
                player.Did(Deed.PlaneFed);
        });

        registry.Answer<MSG_QX_GAME_PLANE_GRADE_UP, MSG_QX_GAME_PLANE_GRADE_UP_R>((player, request, answer) =>
        {
            (answer.nPlaneId, answer.nEqupPos) = (request.nPlaneId, request.nEqupPos);
            answer.e = RaisePart(player, request.nPlaneId, request.nEqupPos);
        });

        registry.Answer<MSG_QX_PLANE_SET_TZID, MSG_QX_PLANE_SET_TZID_R>((player, request, answer) =>
        {
            (answer.nPlaneId, answer.nPlaneGrade, answer.nTZId) = (request.nPlaneId, request.nPlaneGrade, request.nTZId);
            // The checks run from plane to part to refit. A refit id of 0 takes the refit off, so
            // it skips the checks for ownership and for the matching part.
            if (player.PlaneLevel(request.nPlaneId) == 0)
                answer.e = MSG_QX_PLANE_SET_TZID_R.NO_PLANEID;
            else if (request.nPlaneGrade is < 0 or >= Hangar.Parts)
                answer.e = MSG_QX_PLANE_SET_TZID_R.ERR_GRADE;
            else if (request.nTZId != 0 && !player.Owns(request.nTZId, GoodsType.TZID_TYPE))
                answer.e = MSG_QX_PLANE_SET_TZID_R.NO_TZID;
            else if (request.nTZId != 0 && EquipmentMgr.PartOf(request.nTZId) != request.nPlaneGrade)
                answer.e = MSG_QX_PLANE_SET_TZID_R.ERR_EQ_GRADE;
            else
            {
                // The refit has to leave its old plane before the update below. In the other
                // order, TakeOff would also clear the place that has just been filled.
                if (request.nTZId != 0)
                    TakeOff(player, request.nTZId);
                player.Data.Run($"""
                    UPDATE part SET refit = {request.nTZId}
                    WHERE player = {player.Id} AND plane = {request.nPlaneId} AND part = {request.nPlaneGrade}
                    """);
                player.SendPlanes(request.nPlaneId);
                player.HasRefitted();
            }
        });
    }

    /// <summary>Whether a player can still do something for his planes. Feeding them and raising their parts ends at the highest level.</summary>
    public static bool IsPossible(Player player, Deed deed) => deed switch
    {
        Deed.PlaneFed => player.Data.One<long>($"SELECT MIN(level) FROM plane WHERE player = {player.Id}") < PlaneLvMgr.Highest,
        Deed.PartRaised => player.Data.Rows(
            $"SELECT plane, MIN(level) FROM part WHERE player = {player.Id} GROUP BY plane", row => (Plane: row.GetInt32(0), Level: row.GetInt32(1)))
            .Exists(part => PlaneUpGradeMgr.Instance.GetById(part.Plane, part.Level + 1) is not null),
        _ => true,
    };

    /// <summary>Removes a refit from the plane that has it, because a player owns only one of each kind.</summary>
    static void TakeOff(Player player, int refit)
    {
        // The planes are read before the update, because afterwards no row holds this refit and
        // the query would find none to send.
        List<int> planes = player.Data.Rows($"SELECT plane FROM part WHERE player = {player.Id} AND refit = {refit}", row => row.GetInt32(0));
        player.Data.Run($"UPDATE part SET refit = 0 WHERE player = {player.Id} AND refit = {refit}");
        planes.ForEach(plane => player.SendPlanes(plane));
    }

    /// <summary>
    /// Pays for the items one by one and adds up their experience; SetExperience runs once, after
    /// the last item. Returns false for an empty list, a count below 1, an item that is not plane
    /// experience, or one that the player can't pay.
    /// </summary>
    static bool Feed(Player player, MSG_QX_PLANE_USE_ITEM_LEVEL request, int level)
    {
        long exp = player.Data.One<long>($"SELECT exp FROM plane WHERE player = {player.Id} AND id = {request.nPlaneId}");
        if (request.ltData.Count == 0)
            return false;
        foreach (MSG_QX_PLANE_USE_ITEM_LEVEL._PLANEEXP item in request.ltData)
        {
            if (item.nNum <= 0 || Bag.KindOf(item.nItemId) != GoodsType.PLANE_EXP || !player.Pay(item.nItemId, item.nNum))
                return false;
            // effectValue is the experience of a single piece: three pieces of "100" raise 50 to
            // 350.
            exp += item.nNum * long.Parse(ItemMgr.Instance.GetById(item.nItemId)!.effectValue, CultureInfo.InvariantCulture);
        }

        SetExperience(player, request.nPlaneId, level, exp);
        return true;
    }

    /// <summary>Adds experience to a plane that has flown a battle.</summary>
    public static void GainExperience(Player player, int plane, int gained)
    {
        // Does nothing for a plane that the player does not have, as its level is 0.
        if (player.PlaneLevel(plane) is > 0 and var level)
            SetExperience(player, plane, level, player.Data.One<long>($"SELECT exp FROM plane WHERE player = {player.Id} AND id = {plane}") + gained);
    }

    /// <summary>
    /// Takes the plane's stored level and its new total of experience within that level, not the
    /// amount gained.
    /// </summary>
    static void SetExperience(Player player, int id, int level, long exp)
    {
        // Grow may raise the level several times, so the old level is kept for GiveLevelGoods.
        int before = level;
        (level, exp) = PlaneLvMgr.Instance.Grow(id.ToString(CultureInfo.InvariantCulture), level, exp);
        // A plane at the highest level can't use more experience, so the remainder is dropped
        // instead of stored.
        if (level == PlaneLvMgr.Highest)
            exp = 0;
        player.Data.Run($"UPDATE plane SET level = {level}, exp = {exp} WHERE player = {player.Id} AND id = {id}");
        player.SendPlanes(id);
        GiveLevelGoods(player, id, before, level);
    }

    /// <summary>Gives the skins and items that come with the new levels. Weapons, manoeuvres and part levels are unlocked by the level alone.</summary>
    static void GiveLevelGoods(Player player, int plane, int before, int level)
    {
        // The values of giveType that are handed out here; rows of other types are passed over.
        const int Skin = 3, Item = 5;
        // The lower bound is exclusive and the upper inclusive: going from 3 to 6 gives the rows
        // for 4, 5 and 6, and an unchanged level gives none. A giveNum of 0 still counts as one
        // piece.
        player.Reward(
        [
            .. PlaneMasterMgr.Instance.tableData.mDataMap.Values
                .Where(row => row.planeId == plane && row.needLevel > before && row.needLevel <= level && row.giveType is Skin or Item)
                .Select(row => (row.giveValue, Math.Max(1, row.giveNum))),
        ]);
    }

    /// <summary>
    /// Raises a part by one level and returns the code for the answer. The level is written only
    /// after each cost has been paid.
    /// </summary>
    static int RaisePart(Player player, int plane, int part)
    {
        int planeLevel = player.PlaneLevel(plane);
        if (planeLevel == 0)
            return MSG_QX_GAME_PLANE_GRADE_UP_R.NO_PLANEID;
        if (part is < 0 or >= Hangar.Parts)
            return MSG_QX_GAME_PLANE_GRADE_UP_R.NO_EQUP_POS;
        int level = (int)player.Data.One<long>($"SELECT level FROM part WHERE player = {player.Id} AND plane = {plane} AND part = {part}");
        // Only a row for the next part level can block it. If part level 5 needs plane level 10, a
        // part at level 4 stays closed until the plane reaches 10; without such a row it is open.
        bool isOpen = PlaneMasterMgr.Instance.GetUnlocksOfType(plane, PartLevelUnlock)
            .All(row => row.giveValue != level + 1 || row.needLevel <= planeLevel);
        // The row of the current level holds the price of the next step, and a row for the next
        // level must exist too, or the part is at its end.
        if (!isOpen || PlaneUpGradeMgr.Instance.GetById(plane, level) is not { } row || PlaneUpGradeMgr.Instance.GetById(plane, level + 1) is null)
            return MSG_QX_GAME_PLANE_GRADE_UP_R.CANNO_LEVELUP;
        // The item that can't be paid decides which shortage is reported.
        foreach ((int item, int count) in Rewards.Parse(PlaneUpGradeMgr.GetPartColumn(row, part, "Cost")))
            if (!player.Pay(item, count))
                return item switch
                {
                    Rows.Gold => MSG_QX_GAME_PLANE_GRADE_UP_R.LESS_GOLD,
                    Rows.Diamonds => MSG_QX_GAME_PLANE_GRADE_UP_R.LESS_DIA,
                    _ => MSG_QX_GAME_PLANE_GRADE_UP_R.LESS_ITEM,
                };
        player.Data.Run($"UPDATE part SET level = {level + 1} WHERE player = {player.Id} AND plane = {plane} AND part = {part}");
        player.SendPlanes(plane);
        player.HasRefitted();
        player.Did(Deed.PartRaised);
        return MSG_QX_GAME_PLANE_GRADE_UP_R.SUCCEED;
    }
}
