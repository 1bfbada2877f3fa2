/*
 * Plays a battle between two scripted players without any simulated pilot, in which one keeps to
 * the rules and the other sends what a changed game could send. Both fly by the local Run, which
 * steps them and then lets the match advance, so a test acts in its callback or between two runs.
 * The helpers Claim, Missile and Launch build reports that are plausible by default, and a test
 * spoils one property at a time. The verdict is read mainly from what the honest player has
 * received, because a refused report must not reach others.
 */
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>A modified game gains nothing, and the other players do not notice it.</summary>
public sealed class HostileTests : IDisposable
{
    readonly Match match = new(0, 2, guests: 2);
    readonly RawPlayer honest, cheat;

    /// <summary>
    /// One simulated second is enough for both to be seated and to get a plane. The reports name
    /// planes by View, so a View that is still 0 would let tests pass only because their claims hit
    /// nothing.
    /// </summary>
    public HostileTests()
    {
        (honest, cheat) = (new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1]));
        Run(1);
        Assert.NotEqual(0, honest.View);
        Assert.NotEqual(0, cheat.View);
    }

    public void Dispose() => match.Dispose();

    /// <summary>
    /// Sends at the rate of the pose samples. The callback runs after both players have stepped and
    /// before the room does, so a claim made there goes with the newest places. A fraction of a
    /// step counts as a whole one: at a rate of 20, 0.25 seconds would give 5 steps and 0.26
    /// seconds 6.
    /// </summary>
    void Run(double seconds, Action? each = null)
    {
        for (int i = 0; i < seconds * PoseSamples.Rate; i++)
        {
            honest.Step();
            cheat.Step();
            each?.Invoke();
            match.Run(1.0 / PoseSamples.Rate);
        }
    }

    /// <summary>
    /// Built anew for each shot, because the place of the target and the time must be those of the
    /// moment. Only then can a refusal be due to distance, heading or rate.
    /// </summary>
    CannonHit Claim(Vector3? at = null) =>
        new() { targetId = honest.View, targetPos = at ?? honest.Place, fireId = cheat.Who.User, serverTime = match.Net.Now, targetKind = 1 };

    /// <summary>
    /// Speed and agility vary separately, so that each limit is tested alone. The view number must
    /// be the one that Launch sends beside this payload.
    /// </summary>
    string Missile(string id = WeaponAttrMgr.FreeMissile, float speed = 300f, float agility = 0f) => new NetMisPro
    {
        misPro = new MisAttribute
        {
            id = id, speed = speed, acc = 50f, rotAnglePerSec = 10f, rotAnglePerSecAddPer = agility, limitAngle = 30f, survivalTime = 3f,
        },
        target = "",
        viewID = cheat.Client.ActorNumber * 1000 + 500,
    }.ToString();

    void Launch(string payload) =>
        cheat.Client.Raise(new MissileRemote
        {
            viewId = cheat.View, missileViewId = cheat.Client.ActorNumber * 1000 + 500, payload = payload, muzzlePosition = cheat.Place,
            serverTime = match.Net.Now,
        });

    [Fact]
    public void WithoutTheSecretNobodyComesIn()
    {
        // Takes the identity of a player who is already seated, so only the secret is wrong. Run
        // does not step this third player, hence the poll in the callback.
        var stranger = new RawPlayer(match, honest.Who, "guess");
        Run(1, () => stranger.Client.Poll());
        Assert.True(stranger.Client.IsLost);
        Assert.False(honest.Client.IsLost);
    }

    [Fact]
    public void HitsCountOnlyInReachAndWhereTheNosePoints()
    {
        // the planes are too far apart at the beginning
        Run(1, () => cheat.Client.Raise(Claim()));
        Assert.Empty(honest.All<CannonHitResult>());
        // near enough, but flying away
        while (Vector3.Distance(honest.Place, cheat.Place) > 1300f)
            Run(0.25);
        // The two were flying at each other. With the heading of the honest player, the cheat has
        // its target behind it while the distance stays within reach. The pause of 1.2 seconds
        // before the claims keeps the former heading from counting for them.
        cheat.Heading = honest.Heading;
        Run(1.2);
        Run(1, () => cheat.Client.Raise(Claim()));
        Assert.Empty(honest.All<CannonHitResult>());
        Assert.Empty(honest.All<PlaneExplode>());
    }

    [Fact]
    public void HitsCountNoFasterThanTheGunFires()
    {
        while (Vector3.Distance(honest.Place, cheat.Place) > 1300f)
            Run(0.25);
        // Results pile up over the battle, so only the difference belongs to the second that
        // follows.
        int before = honest.All<CannonHitResult>().Count();
        // fifty claims per step are more than any gun can fire
        Run(1, () =>
        {
            for (int i = 0; i < 50; i++)
                cheat.Client.Raise(Claim());
        });
        int hits = honest.All<CannonHitResult>().Count() - before;
        // The lower limit shows that honest claims do count, as otherwise a room that refuses
        // everything would pass. The upper one leaves room for several hits per shot interval: a
        // rate of 10 would allow 30.
        Assert.InRange(hits, 3, (int)(cheat.Who.Numbers.CannonRate * 3f));
    }

    [Fact]
    public void APlaneThatJumpsStaysWhereItWasForTheOthers()
    {
        Vector3 before = cheat.Place;
        // Poses from before the jump would only dilute the check, so the list starts empty.
        honest.Seen.Clear();
        cheat.Place = honest.Place + new Vector3(0f, 0f, 100f);
        Run(2.5, () => cheat.Client.Raise(Claim()));
        // The plane flies on during the 2.5 seconds, which the 1000 units allow for. From the
        // false place the target would be only 100 units away, so a hit would mean that the room
        // had believed the jump.
        Assert.DoesNotContain(honest.Seen, pose => Vector3.Distance(pose.Position, before) > 1000f);
        Assert.Empty(honest.All<CannonHitResult>());
        Assert.NotEmpty(cheat.All<PlaneBackToPos>());
    }

    [Fact]
    public void MissilesFlyNoBetterThanTheLoadoutSays()
    {
        Launch(Missile(speed: 5000f));
        Launch(Missile(agility: 20f));
        Run(0.3);
        Launch(Missile(id: "9999"));
        Launch("{}");
        Launch("no json");
        Run(0.3);
        Assert.Empty(honest.All<MissileRemote>());
        Launch(Missile());
        Run(0.3);
        // The last launch is within the limits. That exactly one missile arrives proves that the
        // silence before was due to the payloads, and that no refused one comes through late.
        Assert.Single(honest.All<MissileRemote>());
    }

    [Fact]
    public void APlayerCannotSpeakForOthersAndIsThrownOutForRubbish()
    {
        Run(1, () =>
        {
            cheat.Client.Raise(new PlaneCrash { viewId = honest.View });
            cheat.Client.Raise(new CannonRemote { viewId = honest.View, attribute = "{}" });
            cheat.Client.Raise(new MissileHit { hit = true, missileViewId = 60001, targetId = honest.View });
            cheat.Client.Raise(new PlaneExplode { viewId = honest.View, killerId = cheat.Who.User });
            cheat.Client.Raise(new CannonHitResult { targetViewId = honest.View, damage = 9999f });
            cheat.Client.Move(match.Net.Now, [new(honest.View, default, Quaternion.Identity)]);
        });
        Assert.Empty(honest.All<PlaneExplode>());
        Assert.Empty(honest.All<CannonHitResult>());
        Assert.Empty(honest.All<CannonRemote>());
        // Five senseless events per step go on until the room has had enough. The cheat must still
        // receive the notice before its connection ends.
        Run(20, () =>
        {
            for (int i = 0; i < 5; i++)
                cheat.Client.Raise(new RoomState());
        });
        Assert.NotEmpty(cheat.All<KickPlayer>());
        Assert.True(cheat.Client.IsLost);
        Assert.False(honest.Client.IsLost);
    }

    /// <summary>Any bytes must be read as an event or be rejected, without an exception.</summary>
    [Fact]
    public void BrokenEventsAreNoEvents()
    {
        var luck = new Random(5);
        var writer = new EventWriter();
        byte[] sound = new CreatePlane { planes = [new() { viewId = 1001, userId = 7, hp = 100f }] }.Pack(writer).ToArray();
        Assert.NotNull(RoomEvent.Unpack(sound));
        for (int i = 0; i < 100_000; i++)
        {
            // Half of the inputs are a sound event cut short, possibly to nothing, the others up
            // to 39 zero bytes. Two thirds of those that are not empty are then overwritten with
            // noise. The results are ignored, since noise may happen to form an event; only an
            // exception fails the test.
            byte[] bytes = luck.Next(2) == 0 ? [.. sound[..luck.Next(sound.Length)]] : new byte[luck.Next(40)];
            if (bytes.Length > 0 && luck.Next(3) > 0)
                luck.NextBytes(bytes);
            RoomEvent.Unpack(bytes);
            PoseSamples.Unpack(bytes, out _, []);
        }
        // The length must match exactly, so one byte less or more is refused. So is a number that
        // is not finite, although its layout is correct.
        Assert.Null(RoomEvent.Unpack(sound[..^1]));
        Assert.Null(RoomEvent.Unpack([.. sound, 0]));
        Assert.Null(RoomEvent.Unpack(new CannonHitResult { damage = float.NaN }.Pack(writer)));
    }
}
