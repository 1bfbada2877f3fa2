namespace Saltwing.Game;

/// <summary>Opens the screens of the lobby's functions from a button, a task or an advertisement.</summary>
public static partial class GameDataManager
{
    /// <summary>The window that a function opens. Without parameters of its own, it gets the caller's.</summary>
    sealed record Target(string Window, params object?[] Parameters);

    /// <summary>Replaces the store on servers without one: this activity explains how to earn diamonds.</summary>
    static readonly Target diamondsComeFrom = new("ActivitiesView", 6);

    static readonly Dictionary<FunctionOpenType, Target> targets = new()
    {
        [FunctionOpenType.MAIL] = new("MailMainView"),
        [FunctionOpenType.FRIEND] = new("FriendMainView"),
        [FunctionOpenType.RANKLIST] = new("RankMainView"),
        [FunctionOpenType.HANGAR] = new("HangarMainView"),
        [FunctionOpenType.BAG] = new("BagView"),
        [FunctionOpenType.PART] = new("PartMainView"),
        [FunctionOpenType.TASK] = new("TaskMainView"),
        [FunctionOpenType.SINGLEMODE1] = new("SingleModeView", 0),
        [FunctionOpenType.SINGLEMODE2] = new("SingleModeView", 1),
        [FunctionOpenType.SINGLEMODE3] = new("SingleModeView", 2),
        [FunctionOpenType.SINGLEMODE4] = new("SingleModeView", 3),
        [FunctionOpenType.PVPMODE] = new("RoomMainView", RoomMatchType.TEAM_TYPE),
        [FunctionOpenType.ROOMMODE] = new("RoomMainView", RoomMatchType.CUSTOM_TYPE),
        [FunctionOpenType.RANKMODE] = new("QualifyingMainView"),
        [FunctionOpenType.SURVIVAL] = new("SurvivalModeView"),
        [FunctionOpenType.SIGN] = new("ActivitiesView", -1),
        [FunctionOpenType.LOTTERY] = new("SynthesizeShoppingMainView", ShopPart.LotteryView),
        [FunctionOpenType.ACTIVITY] = new("ActivitiesView"),
        [FunctionOpenType.SHOP] = new("SynthesizeShoppingMainView"),
        [FunctionOpenType.RECHARGE] = new("SynthesizeShoppingMainView", ShopPart.RechargeView),
        [FunctionOpenType.SHOPWEAPON] = new("SynthesizeShoppingMainView", ShopPart.ShopView),
        [FunctionOpenType.SHOPBOX] = new("SynthesizeShoppingMainView", ShopPart.GoldLotteryView),
        [FunctionOpenType.SUPPERBOX] = new("SynthesizeShoppingMainView", ShopPart.DiamondLotteryView),
    };

    /// <summary>Functions that the server's statistics count.</summary>
    static readonly Dictionary<FunctionOpenType, LogType> counted = new()
    {
        [FunctionOpenType.ROOMMODE] = LogType.RoomMode,
        [FunctionOpenType.SURVIVAL] = LogType.SurvivalMode,
    };

    /// <summary>Opens the screen of a function in place of the current one. If it is locked, a message tells the player why.</summary>
    public static void OpenFunction(FunctionOpenType function, Callback? beforeOpen = null,
        SimpleWindowCloseCallback? whenClosed = null, params object?[] parameters)
    {
        if (!targets.TryGetValue(function, out Target? target))
        {
            Log.Error($"nothing opens {function}");
            return;
        }
        if (function == FunctionOpenType.RECHARGE && !PayTool.HasStore)
            target = diamondsComeFrom;
        if (FunctionMgr.Instance.IsLocked((int)function))
        {
            NoticeMgr.Instance.ShowTip(FunctionMgr.Instance.GetUnlockText((int)function));
            return;
        }
        if (function == FunctionOpenType.RANKMODE && BasicRankProxy.Instance._msg_qx_rank_data_user_season_r is not { nRankId: not 0 })
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("common/noSeason"));
            return;
        }
        beforeOpen?.Invoke();
        UIWindowManager.Instance.CloseCurrent();
        StatisticsTools.SendEvent("Open", function.ToString());
        if (counted.TryGetValue(function, out LogType log))
            BasicGameProxy.Instance.SendLogEvent(log, "");
        UIWindowManager.Instance.OpenWindow(target.Window, whenClosed,
            target.Parameters.Length > 0 ? target.Parameters : parameters);
    }
}
