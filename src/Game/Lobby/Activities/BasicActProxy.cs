namespace Saltwing.Game;

/// <summary>An activity with those of its steps that the player has begun.</summary>
public sealed record ActMsg(MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA actInfo, List<MSG_QX_ACT_ACTID_UPDATE_R._ACTID>? actDetail);

/// <summary>Activities, their steps, and the player's progress.</summary>
public sealed class BasicActProxy : ServerState<BasicActProxy>
{
    // Events posted on BroadcastMsg.
    public const string DATA_REFRESH_ACTIVITY_ID = nameof(DATA_REFRESH_ACTIVITY_ID);
    public const string DATA_REFRESH_ACTIVITY_DATA = nameof(DATA_REFRESH_ACTIVITY_DATA);
    public const string DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK = nameof(DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK);
    public const string DATA_REFRESH_ACTIVITY_PLAYER_DATA_BACK = nameof(DATA_REFRESH_ACTIVITY_PLAYER_DATA_BACK);
    public const string DATA_REFRESH_ACTIVITY_PLAYER_DELETE_BACK = nameof(DATA_REFRESH_ACTIVITY_PLAYER_DELETE_BACK);

    public const int InProgress = 0, ReadyToClaim = 5, Claimed = 10;

    /// <summary>Kinds of activities: a text with a button, a list of steps, and a picture that opens by itself and stands in no list.</summary>
    public const int Jump = 2, WithSteps = 3, PopUp = 4;

    const int InBrowser = -1;

    /// <summary>Activities in the order of the screens. Those with the same rank keep the server's order.</summary>
    Dictionary<int, MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA> actDataMap = [];
    Dictionary<int, MSG_QX_ACT_ACTID_UPDATE_R._ACTID> actIdMap = [];
    readonly Dictionary<int, MSG_QX_ACT_UPDATE_ACT_R> actStateMap = [];

    public Dictionary<int, MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA> GetActDataMap() => actDataMap;

    public Dictionary<int, MSG_QX_ACT_UPDATE_ACT_R> GetActStateMap() => actStateMap;

    /// <summary>Page of a control that shows a reward: claimed, ready or not yet.</summary>
    public static int PageOf(MSG_QX_ACT_UPDATE_ACT_R? state) => state?.nStatus switch
    {
        Claimed => 0,
        ReadyToClaim => 1,
        _ => 2,
    };

    /// <summary>Claims the reward of a step.</summary>
    public void SendGetAct(int step) => TcpManager.SendMsg(new MSG_QX_ACT_GET_ACT { nActId = step });

    public ActMsg? GetActMsg(int activity)
    {
        if (!actDataMap.TryGetValue(activity, out MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA? info))
            return null;
        return new(info, info.nType == WithSteps ? [.. GetActiveActIds().Values.Where(step => step.nDataId == activity)] : null);
    }

    /// <summary>Whether a reward of the activity can be claimed.</summary>
    public bool HasClaimableActivity(int activity) =>
        GetActMsg(activity)?.actDetail?.Exists(step => actStateMap[step.nActId].nStatus == ReadyToClaim) == true;

    public Dictionary<int, MSG_QX_ACT_ACTID_UPDATE_R._ACTID> GetActiveActIds() =>
        actIdMap.Where(step => actStateMap.ContainsKey(step.Key)).ToDictionary();

    /// <summary>Opens the target of an activity's button: a screen of the game, or a page in the browser.</summary>
    public void OpenActivityTarget(int function, string address, Callback? beforeOpen = null)
    {
        if (function == InBrowser)
            PlatformTool.PlatOpenUrl(address);
        else
            GameDataManager.OpenFunction((FunctionOpenType)function, beforeOpen);
    }

    public void ReceiveActActidUpdate(MSG_QX_ACT_ACTID_UPDATE_R answer)
    {
        actIdMap = [];
        foreach (MSG_QX_ACT_ACTID_UPDATE_R._ACTID step in answer.ltActId)
            actIdMap[step.nActId] = step;
        Answering.Post(DATA_REFRESH_ACTIVITY_DATA);
    }

    public void ReceiveActActdataUpdate(MSG_QX_ACT_ACTDATA_UPDATE_R answer)
    {
        actDataMap = [];
        foreach (MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA activity in answer.ltActData.Order(Comparer<MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA>.Create(CompareActData)))
            actDataMap[activity.nDataId] = activity;
        Answering.Post(DATA_REFRESH_ACTIVITY_ID);
    }

    static int CompareActData(MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA a, MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA b) =>
        (a.nData3, a.nSortid).CompareTo((b.nData3, b.nSortid));

    public void ReceiveActUpdateAct(MSG_QX_ACT_UPDATE_ACT_R answer)
    {
        actStateMap[answer.nActId] = answer;
        Answering.Post(DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK);
    }

    /// <summary>Removes an activity. Despite its name, the message's id is that of an activity, not of a step.</summary>
    public void ReceiveActDeleteAct(MSG_QX_ACT_DELETE_ACT_R answer)
    {
        actDataMap.Remove(answer.nActId);
        Answering.Post(DATA_REFRESH_ACTIVITY_ID);
    }

    public void ReceiveActGetAct(MSG_QX_ACT_GET_ACT_R answer)
    {
        if (!Answering.Tell(answer))
            return;
        Answering.Post(DATA_REFRESH_ACTIVITY_ID);
        GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceReward);
    }
}
