/*
 * Plays the part of the server: it builds messages from the local tables and hands them to the
 * same receivers that take real answers. Stock supplies the shop, then the activities, then the
 * tasks and activity steps with their status. Ranking opens its window first and delivers the list
 * a few seconds later.
 */
using qxmsg;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Gallery;

static partial class Evening
{
    /// <summary>
    /// Values of nActType, which tell apart the three kinds of entries that Stock puts into one
    /// list.
    /// </summary>
    const int DailyTask = 1, Step = 3, MainTask = 99;

    /// <summary>Fills in what a server would send about its shop, tasks and activities. Some rewards can be taken.</summary>
    internal static void Stock()
    {
        // Goods whose item id is missing from the item table are still listed, with type 0.
        GameDataManager.basicShopDataInfo.UpdateData(
        [
            .. ShopGoodsMgr.Instance.tableData.mDataMap.Values.Select(goods => new MSG_QX_GAME_DBDATA_SHOP_R._SHOP
            {
                nShopId = goods.id, nItemId = goods.itemId, nType = ItemMgr.Instance.GetById(goods.itemId)?.type ?? 0, nNum = goods.count,
                nPayType = goods.payItem, nCost = goods.price, nLimitType = 1, nLimttParam = goods.level,
            }),
        ]);
        BasicActProxy proxy = BasicActProxy.Instance;
        proxy.ReceiveActActdataUpdate(new()
        {
            ltActData = [.. ActivityMgr.Instance.tableData.mDataMap.Values.Select(row => new MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA
                { nDataId = row.id, strName = row.name, nType = row.kind, strContent = row.text, nSortid = row.position, nData3 = row.group })],
        });
        // All three tables go into one list, but only activity steps carry a text, a target,
        // rewards and, in nDataId, the activity to which they belong.
        List<MSG_QX_ACT_ACTID_UPDATE_R._ACTID> steps =
        [
            .. TaskDailyDataMgr.Instance.tableData.mDataMap.Values.Select(row =>
                new MSG_QX_ACT_ACTID_UPDATE_R._ACTID { nActId = row.taskId, nActType = DailyTask }),
            .. TaskMainDataMgr.Instance.tableData.mDataMap.Values.Select(row =>
                new MSG_QX_ACT_ACTID_UPDATE_R._ACTID { nActId = row.taskId, nActType = MainTask }),
            .. ActivityStepMgr.Instance.tableData.mDataMap.Values.Select(row => new MSG_QX_ACT_ACTID_UPDATE_R._ACTID
            {
                nActId = row.id, nActType = Step, nDataId = row.activityId, strBehdes = row.text, nPace = row.target,
                ltItem = [.. Things.Parse(row.rewards).Select(item => new _ITEM { nItemId = item.id, nItemNum = item.num })],
            }),
        ];
        // Every id divisible by three can be claimed and the others get status 0: 10002 is ready,
        // 10003 is not. The statuses are delivered before the list itself, so they are already
        // there when it arrives.
        foreach (MSG_QX_ACT_ACTID_UPDATE_R._ACTID step in steps)
            proxy.ReceiveActUpdateAct(new() { nActId = step.nActId, nStatus = step.nActId % 3 == 0 ? BasicActProxy.ReadyToClaim : 0 });
        proxy.ReceiveActActidUpdate(new() { ltActId = steps });
    }

    /// <summary>Shows the ranking of the story with a few pilots, including this player.</summary>
    static void Ranking()
    {
        // Real only returns the action that opens the window; the second pair of brackets runs it.
        Real<RankMainView>()();
        // The answer waits three seconds, so that it reaches a window that is already open.
        // nIndexSeft counts from one: Marlow is fourth in the list, and nDataSeft repeats his
        // 10003, so moving his row means changing both.
        UiObject.Root.Timers.Once(3f, static () => BasicFightProxy.Instance.ReceiveFightGetPaihangFight(new()
        {
            ePH = MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R._PH.STAGE_FIGHT_GK, nIndexSeft = 4, nDataSeft = 10003,
            ltUser =
            [
                .. (((string, int)[])[("Sandpiper", 40002), ("Old Heron", 20003), ("Dunlin", 10004), ("Marlow", 10003), ("Knot", 10001)])
                    .Select(static pilot => new _USERSHOW { strNick = pilot.Item1, nLevel = 12, nPlaneId = Own, nTaoPaoLeft = pilot.Item2 }),
            ],
        }));
    }
}
