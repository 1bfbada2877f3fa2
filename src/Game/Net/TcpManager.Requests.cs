namespace Saltwing.Game;

/// <summary>Queue of requests to the game server. Each request has a number and is sent again, also over a new connection, until the server has
/// returned that number. The server carries out each number only once, so a lost connection loses no request.</summary>
public sealed partial class TcpManager
{
    /// <summary>Seconds until a request is repeated, and seconds for which a game without a window runs in real time to wait for an answer.</summary>
    const double AskAgain = 10, LongestWait = 5;

    /// <summary>Largest number of requests without an answer. The server remembers as many numbers.</summary>
    const int MostOnTheWay = 64;

    /// <summary>Progress of the login on the game server.</summary>
    enum Admission { None, CreatingRole, Playing }

    sealed class Asked(long number, BasicMsgStruct message)
    {
        public long Number => number;
        public BasicMsgStruct Message => message;

        /// <summary>Id of the answer, which follows the request's id and has its name with "_R". 0 for a request without an answer.</summary>
        public int Answer { get; } =
            MessageCatalog.Create(message.MsgId + 1)?.GetType().Name == message.GetType().Name + "_R" ? message.MsgId + 1 : 0;

        /// <summary>Time at which the request was sent over the current connection, or null.</summary>
        public double? Sent;
    }

    /// <summary>Requests without an answer, in their order.</summary>
    readonly List<Asked> asked = [];

    readonly ToldRewards rewards = new();

    Admission admission;
    int counted;

    /// <summary>Time of the server's last message that its disk is full.</summary>
    double diskFailed = double.MinValue;

    /// <summary>Unanswered reports of this player on this server. The key has the server's name, because user ids repeat between servers.</summary>
    public static Setting<string> Reports => Settings.OpenReports.Of($"{GameDataManager.basicPlayerInfo.UserIdText}@{Servers.Name}");

    public static void SendMsg(BasicMsgStruct message)
    {
        if (Exist)
            Instance.Post(message);
    }

    /// <summary>Whether the player has asked to delete the account. Without this, a server's message about it is ignored.</summary>
    public bool EndsAccount { get; set; }

    /// <summary>The game server asks for a new role. Drops all requests but the last one for a name, whose answer was lost: older ones
    /// must not reach the server after the role exists.</summary>
    public void LetInToCreateRole()
    {
        Asked? wish = asked.FindLast(request => request.Message is MSG_QX_GAME_USER_CHECK_NICK or MSG_QX_GAME_USER_CREATE_ROLE);
        asked.RemoveAll(request => request != wish);
        admission = Admission.CreatingRole;
        loginInProgress = false;
        SendWaiting();
    }

    /// <summary>The player is logged in: sends all open requests.</summary>
    public void LetIn()
    {
        admission = Admission.Playing;
        loginInProgress = false;
        asked.InsertRange(0, KeptReports().Where(kept => !asked.Exists(request => request.Number == kept.Number)).ToList());
        SendWaiting();
    }

    internal void SendToLogin(BasicMsgStruct message) => loginClient.Send(message);

    /// <summary>Sends at once, without a request number. For messages that keep the connection alive.</summary>
    internal void SendToGame(BasicMsgStruct message) => gameClient.Send(message);

    /// <summary>Id of the answer to the last request, or null if it has none.</summary>
    internal int? LastAsked { get; private set; }

    /// <summary>Whether a request for this answer is open.</summary>
    internal bool Awaits(int answer) => asked.Exists(request => request.Answer == answer);

    void Post(BasicMsgStruct message)
    {
        var request = new Asked(Random.Shared.NextInt64(1, long.MaxValue), message);
        LastAsked = request.Answer == 0 ? null : request.Answer;
        asked.Add(request);
        if (IsReport(message))
            KeepReports();
        SendWaiting();
    }

    void SendWaiting()
    {
        if (admission == Admission.None)
            return;
        foreach (Asked request in asked.Take(MostOnTheWay).Where(request => request.Sent is null).ToList())
            Send(request);
        CountAwaited();
    }

    void Send(Asked request)
    {
        MyDebug.Debug.Log($"ask {request.Message.GetType().Name}");
        request.Sent = Now;
        if (!gameClient.Send(request.Message, request.Number))
            asked.Remove(request);
    }

    /// <summary>Removes a request when the server returns its number.</summary>
    void Settle(ReadOnlySpan<byte> frame)
    {
        long number = MessageCatalog.Create(FrameReader.IdOf(frame)) is { } message ? RequestNumber.Read(message, frame) : 0;
        if (asked.Find(request => request.Number == number) is not { } done)
            return;
        asked.Remove(done);
        rewards.Settle(last: asked.Count == 0);
        if (IsReport(done.Message))
            KeepReports();
        SendWaiting();
    }

    void LinkClosed()
    {
        asked.ForEach(request => request.Sent = null);
        rewards.LoseLink(repeats: asked.Count > 0);
        admission = Admission.None;
    }

    /// <summary>Remembers that the server's disk is full, as requests may have been lost with it.</summary>
    internal void HearOfFullDisk() => diskFailed = Now;

    /// <summary>Repeats a request that was sent before the last message about a full disk, because the server may have lost it. It answers any other request,
    /// however late, and a repetition would bring the answer twice. All later requests are repeated, too: a victory counts only after the beginning of its
    /// mission.</summary>
    void AskOverdue()
    {
        int first = asked.FindIndex(request => request.Sent < diskFailed && Now - request.Sent > AskAgain);
        if (first >= 0)
            asked.Skip(first).Where(request => request.Sent is not null).ToList().ForEach(Send);
    }

    /// <summary>Makes a game without a window run in real time while it waits for an answer.</summary>
    void CountAwaited()
    {
        int open = asked.Count(request => request.Answer != 0 && Now - request.Sent <= LongestWait) + (loginInProgress ? 1 : 0);
        Clock.Awaited += open - counted;
        counted = open;
    }

    void ForgetRequests()
    {
        asked.Clear();
        CountAwaited();
    }

    /// <summary>Whether a message reports a result of a battle. Reports are stored and sent even
    /// after a restart; other requests end with the game.</summary>
    static bool IsReport(BasicMsgStruct message) => message is MSG_QX_GAME_USER_STAGE or MSG_QX_TV_CHECKIN_GK_INFO
        or MSG_QX_GAME_LOG_EVENT_R { nEId: (int)LogType.Stroy };

    void KeepReports()
    {
        byte[] frame = new byte[ushort.MaxValue];
        ushort length = 0;
        string text = string.Join(',', asked.Where(request => IsReport(request.Message) && request.Message.Pack(frame, ref length))
            .Select(request => $"{request.Number}:{Convert.ToBase64String(frame.AsSpan(0, length))}"));
        if (text.Length == 0)
            Reports.Forget();
        else
            Reports.Value = text;
    }

    static IEnumerable<Asked> KeptReports()
    {
        foreach (string entry in Reports.Value.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            byte[] frame = new byte[ushort.MaxValue];
            if (entry.Split(':') is [var number, var bytes] && long.TryParse(number, out long known)
                && Convert.TryFromBase64String(bytes, frame, out int length) && length >= FrameReader.SmallestFrame
                && MessageCatalog.Create(FrameReader.IdOf(frame)) is { } message && message.Unpack(frame.AsSpan(0, length)))
                yield return new(known, message);
        }
    }
}
