using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about stages, videos and the server's switches.</summary>
public static class ProgressAnswers
{
    /// <summary>The campaign stands at the highest stage that was won, even if the player repeats an earlier one.</summary>
    public static void NetReceiveGameStage(MSG_QX_GAME_DATA_STAGE_R answer)
    {
        GameDataManager.gameDataStageDic[answer.nStage] = answer.nNum;
        GameDataManager.curSingleModeId = Math.Max(GameDataManager.curSingleModeId, answer.nStage);
        Post(ReceiveMsg.DATA_REFRESH_GAME_STAGE);
    }

    public static void NetReceiveUpdateGameStage(MSG_QX_GAME_USER_STAGE_R answer)
    {
        if (answer.e != 0)
            Log.Error($"the report of stage {answer.nStage} was refused: {answer.e}");
    }

    /// <summary>The server pays for each video once, and for a limited number a day.</summary>
    public static void NetReceiveShowAds(MSG_QX_GAME_LOOK_AVI_R answer)
    {
        const int Paid = 1, Full = 0;
        if (answer.nFull == Paid)
            Post(ReceiveMsg.GET_ADS_REWARD);
        else if (answer.nFull == Full)
            NoticeMgr.Instance.ShowTip(I18n.Translate("answer/noMoreVideos"));
        else
            Log.Error($"video {answer.nAviId}: result {answer.nFull}");
    }

    public static void NetReceiveGameEvent(MSG_QX_GAME_EVENT_R answer)
    {
        GameDataManager.GameEventDic.Clear();
        foreach (MSG_QX_GAME_EVENT_R._EDATA entry in answer.ltData)
            GameDataManager.GameEventDic[entry.nEId] = entry.nEData;
        Post(ReceiveMsg.REFRESH_GAME_EVENT);
    }
}
