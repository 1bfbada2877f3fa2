using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>A simulated player who sends whatever a test wants. Until it is told otherwise, it answers as a game does.</summary>
sealed class RawPlayer
{
    /// <summary>Metres per second.</summary>
    public const float UsualSpeed = 250f;

    readonly Func<double> clock;
    readonly IPlayerLine line;
    int lastView;
    bool isLoading, isSeated;

    public RawPlayer(Match match, Fighter who, string? secret = null)
        : this(match.Net.Connect(new RoomTicket(match.Plan.Room, who.User, secret ?? who.Secret)), who, () => match.Net.Now)
    {
    }

    /// <param name="clock">the room's clock</param>
    public RawPlayer(IPlayerLine line, Fighter who, Func<double> clock)
    {
        (this.line, this.clock, Who) = (line, clock, who);
        Client = new RoomClient(line) { Told = Hear, Moved = (_, poses) => Seen.AddRange(poses) };
    }

    public Fighter Who { get; }
    public RoomClient Client { get; }
    public List<RoomEvent> Heard { get; } = [];
    public List<PoseSample> Seen { get; } = [];
    public int View { get; private set; }

    /// <summary>Bytes that were received.</summary>
    public long Received => ((IMeasuredLine)line).Received;

    /// <summary>True while the player's game is connected but has not loaded the battle yet.</summary>
    public bool IsLoading
    {
        get => isLoading;
        set
        {
            isLoading = value;
            if (isSeated && !value)
                ComeIn();
        }
    }

    /// <summary>Interrupts the connection until this time.</summary>
    public void Stall(double until) => ((IMeasuredLine)line).StandsUntil = until;

    public Vector3 Place { get; set; }
    public Quaternion Heading { get; set; } = Quaternion.Identity;

    public IEnumerable<T> All<T>() where T : RoomEvent => Heard.OfType<T>();

    public void AimAt(Vector3 point) => Heading = Space.Look(point - Place);

    /// <summary>Flies straight on and sends the position.</summary>
    public void Step(float speed = UsualSpeed)
    {
        Client.Poll();
        if (View == 0)
            return;
        Place += Vector3.Transform(Vector3.UnitZ, Heading) * speed / PoseSamples.Rate;
        Client.Move(clock(), [new(View, Place, Heading)]);
    }

    void ComeIn() => Client.Raise(new ReadyToFight { userId = Who.User });

    void Hear(RoomEvent news)
    {
        Heard.Add(news);
        switch (news)
        {
            case Seated seat:
                (isSeated, lastView) = (true, seat.lastView);
                if (!IsLoading)
                    ComeIn();
                break;
            case ReqPlaneViewId request: Client.Raise(new SendPlaneViewId { requestId = request.requestId, viewId = ++lastView }); break;
            case CreatePlane planes when Array.Find(planes.planes, plane => plane.userId == Who.User) is { } own:
                (View, Place) = (own.viewId, own.position);
                Heading = Place.Z < 0 ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
                break;
        }
    }
}

static class RawPlayers
{
    /// <summary>Lets a whole game and a simulated player take off. The pilot of the game does nothing by himself.</summary>
    public static (SeatedPlayer Pilot, RawPlayer Other) TakeOff(this Match match, double seconds = 2)
    {
        SeatedPlayer pilot = match.Pilots[0];
        pilot.Flies = false;
        var other = new RawPlayer(match, match.Plan.Fighters[1]);
        match.Fly(seconds, [other]);
        return (pilot, other);
    }

    /// <summary>Runs everything for some seconds, while these players fly straight on.</summary>
    public static void Fly(this Match match, double seconds, RawPlayer[] players, Action? each = null, float speed = RawPlayer.UsualSpeed)
    {
        for (int i = 0; i < seconds * PoseSamples.Rate; i++)
        {
            foreach (RawPlayer player in players)
                player.Step(speed);
            each?.Invoke();
            match.Run(1.0 / PoseSamples.Rate);
        }
    }
}
