namespace Saltwing.Game;

/// <summary>What the game asks of its server. Each request has a number and is asked again, in a new link if need be, until
/// the server has taken the number back; a server does what has one number only once. So nothing is lost with a link.</summary>
public sealed partial class TcpManager
{
    /// <summary>Seconds until a request is asked again, and for which a game without a window keeps to real time for it.</summary>
    const double AskAgain = 10, LongestWait = 5;

    /// <summary>The server remembers as many numbers.</summary>
    const int MostOnTheWay = 64;

    /// <summary>How far the game server lets the player in.</summary>
    enum Admission { None, CreatingRole, Playing }

    sealed class Asked(long number, BasicMsgStruct message)
    {
        public long Number => number;
        public BasicMsgStruct Message => message;

        /// <summary>Id of its answer, which has the next number and the name of its request; 0 for one without.</summary>
        public int Answer { get; } =
            MessageCatalog.Create(message.MsgId + 1)?.GetType().Name == message.GetType().Name + "_R" ? message.MsgId + 1 : 0;

        /// <summary>When it was sent in the present link.</summary>
        public double? Sent;
    }

    /// <summary>In their order, until they are done.</summary>
    readonly List<Asked> asked = [];

    readonly ToldRewards rewards = new();

    Admission admission;
    int counted;

    /// <summary>When the server last said that its disk takes nothing.</summary>
    double diskFailed = double.MinValue;

    /// <summary>Every server counts its players from the same number.</summary>
    public static Setting<string> Reports => Settings.OpenReports.Of($"{GameDataManager.basicPlayerInfo.UserIdText}@{Servers.Name}");

    public static void SendMsg(BasicMsgStruct message)
    {
        if (Exist)
            Instance.Post(message);
    }

    /// <summary>The player wants the account to end. A server that says so unasked must not empty the profile.</summary>
    public bool EndsAccount { get; set; }

    /// <summary>The game server wants a role first. Whatever was asked without one is void, but for the last wish for a name, whose answer was
    /// lost: an older one must not follow the new pilot into the lobby.</summary>
    public void LetInToCreateRole()
    {
        Asked? wish = asked.FindLast(request => request.Message is MSG_QX_GAME_USER_CHECK_NICK or MSG_QX_GAME_USER_CREATE_ROLE);
        asked.RemoveAll(request => request != wish);
        admission = Admission.CreatingRole;
        loginInProgress = false;
        SendWaiting();
    }

    /// <summary>The player is in: whatever is not done yet is asked now.</summary>
    public void LetIn()
    {
        admission = Admission.Playing;
        loginInProgress = false;
        asked.InsertRange(0, KeptReports().Where(kept => !asked.Exists(request => request.Number == kept.Number)).ToList());
        SendWaiting();
    }

    internal void SendToLogin(BasicMsgStruct message) => loginClient.Send(message);

    /// <summary>For the messages that keep the link itself going.</summary>
    internal void SendToGame(BasicMsgStruct message) => gameClient.Send(message);

    /// <summary>The number of the answer to the last request.</summary>
    internal int? LastAsked { get; private set; }

    /// <summary>The answer is on its way, or its request waits for the link.</summary>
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

    /// <summary>Takes a request off the list when its number comes back.</summary>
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
        rewards.LoseLink();
        admission = Admission.None;
    }

    /// <summary>Requests may have been lost with it.</summary>
    internal void HearOfFullDisk() => diskFailed = Now;

    /// <summary>A disk that was full may have room again. Every other server answers in time, and twice if it is asked twice.</summary>
    void AskOverdue() => asked.FindAll(request => request.Sent < diskFailed && Now - request.Sent > AskAgain).ForEach(Send);

    /// <summary>Lets a game without a window know that it has to give the servers time.</summary>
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

    /// <summary>What happened in battles is told however long it takes, after a new start too. Wishes end with the game.</summary>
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
