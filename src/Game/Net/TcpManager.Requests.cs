namespace Saltwing.Game;

/// <summary>What the game asks of its server. Requests wait until the player is let in, so none is lost with a link.</summary>
public sealed partial class TcpManager
{
    /// <summary>Some requests are never answered; nobody waits for them longer than this.</summary>
    const double LongestWait = 5;

    /// <summary>How far the game server lets the player in.</summary>
    enum Admission { None, CreatingRole, Playing }

    readonly Queue<BasicMsgStruct> waiting = [];

    /// <summary>Ids of answers on their way, with the time at which they are given up.</summary>
    readonly Dictionary<int, double> awaited = [];

    Admission admission;
    int counted;

    /// <summary>Cleared stages that the server has not confirmed yet. They stand in the settings: a victory counts even
    /// when the game ends before the server is back.</summary>
    int[] Reports
    {
        get => [.. World.Settings.GetText(ReportsKey).Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static stage => int.TryParse(stage, out int number) ? number : 0)];
        set
        {
            if (value.Length == 0)
                World.Settings.Delete(ReportsKey);
            else
                World.Settings.Set(ReportsKey, string.Join(',', value));
        }
    }

    /// <summary>Every server counts its players from the same number.</summary>
    public static string ReportsKey => $"{SettingsKeys.OpenReports}{GameDataManager.basicPlayerInfo.UserIdText}@{new Uri(Servers.ListAddress).Host}";

    public static void SendMsg(BasicMsgStruct message)
    {
        if (Exist)
            inst.Post(message);
    }

    /// <summary>The player wants the account to end. A server that says so unasked must not empty the profile.</summary>
    public bool EndsAccount { get; set; }

    /// <summary>Reports a stage now and after every new login, until the server has answered.</summary>
    public void ReportStage(int stage)
    {
        Reports = [.. Reports.Union([stage])];
        if (admission == Admission.Playing)
            Send(new MSG_QX_GAME_USER_STAGE { nStage = stage });
    }

    public void StageReported(int stage) => Reports = [.. Reports.Except([stage])];

    /// <summary>The game server wants a role first. Whatever was asked without one is void: an old wish for a name must not
    /// follow the new pilot into the lobby.</summary>
    public void LetInToCreateRole()
    {
        waiting.Clear();
        admission = Admission.CreatingRole;
        loginInProgress = false;
    }

    /// <summary>The player is in: whatever was asked meanwhile leaves now.</summary>
    public void LetIn()
    {
        admission = Admission.Playing;
        loginInProgress = false;
        while (admission == Admission.Playing && waiting.TryDequeue(out BasicMsgStruct? message))
            Send(message);
        foreach (int stage in Reports)
            ReportStage(stage);
    }

    internal void SendToLogin(BasicMsgStruct message) => loginClient.Send(message);

    /// <summary>For the messages that keep the link itself going.</summary>
    internal void SendToGame(BasicMsgStruct message) => gameClient.Send(message);

    /// <summary>The number of the answer to the last request.</summary>
    internal int? LastAsked { get; private set; }

    /// <summary>The answer is on its way, or its request waits for the link.</summary>
    internal bool Awaits(int answer) => awaited.ContainsKey(answer) || waiting.Any(m => m.MsgId + 1 == answer);

    void Post(BasicMsgStruct message)
    {
        LastAsked = HasAnswer(message) ? message.MsgId + 1 : null;
        if (admission == Admission.None)
            waiting.Enqueue(message);
        else
            Send(message);
    }

    void Send(BasicMsgStruct message)
    {
        MyDebug.Debug.Log($"ask {message.GetType().Name}");
        if (!gameClient.Send(message) || !HasAnswer(message))
            return;
        awaited[message.MsgId + 1] = Now + LongestWait;
        CountAwaited();
    }

    /// <summary>An answer has the next number and the name of its request.</summary>
    static bool HasAnswer(BasicMsgStruct request) =>
        MessageCatalog.Create(request.MsgId + 1)?.GetType().Name == request.GetType().Name + "_R";

    /// <summary>Lets a game without a window know that it has to give the servers time.</summary>
    void CountAwaited()
    {
        double now = Now;
        foreach ((int id, double end) in awaited)
        {
            if (now > end)
                awaited.Remove(id);
        }
        int open = awaited.Count + (loginInProgress ? 1 : 0);
        Clock.Awaited += open - counted;
        counted = open;
    }

    void ForgetRequests()
    {
        waiting.Clear();
        awaited.Clear();
        CountAwaited();
    }
}
