using System.Diagnostics;
using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Rehearsal;
using Saltwing.Server;
using Saltwing.Tables;
using Session = Saltwing.Battle.Session;
using World = Saltwing.Engine.World;

namespace Saltwing.Rooms.Tests;

/// <summary>
/// A complete multiplayer battle in one process: the real room, and a game without a picture for each player. The simulated clock runs as fast as the machine
/// allows.
/// </summary>
public sealed class Match : IDisposable
{
    /// <summary>Length of a step in seconds. A frame of a player's game takes several steps.</summary>
    public const double Tick = 0.01;

    readonly List<SeatedPlayer> pilots = [];
    long ticks;

    /// <param name="guests">players that the test itself controls</param>
    /// <param name="account">upgrades of all players' planes</param>
    /// <param name="plane">the first player's plane</param>
    public Match(int people, int seats, int mode = 10002, LineQuality quality = default, int seed = 1, int guests = 0, int special1 = 0, int special2 = 0,
        IPlayerState? account = null, string plane = "1012")
    {
        Account = account ?? new NewPlayer();
        Net = new MemoryNet(quality, seed) { Now = 100 };
        Service = new RoomService(Net, Scores.Add, seed);
        using var tables = new Session();
        Configs.ModeData rules = ModeDataMgr.Instance.GetByKey($"{mode}");
        int map = int.Parse(rules.mapIds.Length > 0 ? $"{rules.mapIds[0]}" : "101");
        var fighters = new List<Fighter>();
        for (int i = 0; i < people + guests; i++)
        {
            string flown = i == 0 ? plane : "1012";
            fighters.Add(new Fighter
            {
                User = 100001 + i, Name = $"Pilot {i + 1}", Camp = i % 2, Plane = flown, Level = 10, Secret = $"secret {i}",
                Special1 = special1, Special2 = special2,
                Numbers = PlaneNumbers.Of(Account, flown, WeaponAttrMgr.FreeMissile, WeaponAttrMgr.FreeCannon, special1, special2),
            });
        }
        Plan = new MatchPlan
        {
            Room = 7, Mode = mode, Map = map, Kind = PVP_TYPE.PVP, Victory = rules.victoryValue, Seconds = rules.battleTime,
            IsForStrongholds = rules.detailMode == (int)PvpModes.StrongHold, Fighters = RobotCrew.Fill(fighters, seats, new Random(seed)),
            Robot = RobotCrew.Like(fighters, new Random(seed)),
        };
        Service.Open(Plan);
        Service.Step(Net.Now);
        foreach (Fighter who in fighters.Take(people))
            pilots.Add(new SeatedPlayer(this, who, seed));
    }

    public IPlayerState Account { get; }
    public MemoryNet Net { get; }
    public RoomService Service { get; }
    public MatchPlan Plan { get; }
    public List<BattleScore> Scores { get; } = [];
    public IReadOnlyList<SeatedPlayer> Pilots => pilots;
    public Room? Room => Service.Rooms.GetValueOrDefault(Plan.Room);
    public double Time => Net.Now - 100;

    /// <summary>Whether the simulated game server pays as soon as the battle is over.</summary>
    public bool Pays { get; set; } = true;

    /// <summary>Seconds that the room itself has needed.</summary>
    public double RoomTime { get; private set; }

    /// <summary>Runs everything for some seconds. A test can stop it earlier by returning false.</summary>
    public void Run(double seconds, Func<bool>? look = null)
    {
        for (double end = Net.Now + seconds; Net.Now < end;)
        {
            Net.Now += Tick;
            long begun = Stopwatch.GetTimestamp();
            Service.Step(Net.Now);
            RoomTime += Stopwatch.GetElapsedTime(begun).TotalSeconds;
            if (Pays && Scores.Count > 0 && Scores[^1] is { IsOver: true } score && Room is not null)
                Service.End(Plan.Room, score.Fighters.Where(f => !f.Who.IsRobot).ToDictionary(f => f.Who.User, f => (100, 200)));
            ticks++;
            foreach (SeatedPlayer pilot in pilots)
            {
                if (ticks % pilot.Pace == 0)
                    pilot.Step((float)(Tick * pilot.Pace));
            }
            if (look is not null && !look())
                return;
        }
    }

    public SeatedPlayer Join(Fighter who)
    {
        var pilot = new SeatedPlayer(this, who, 5);
        pilots.Add(pilot);
        return pilot;
    }

    public void Dispose()
    {
        foreach (SeatedPlayer pilot in pilots)
            pilot.Dispose();
        Service.Dispose();
    }
}

/// <summary>The game of one player, which a simulated pilot controls.</summary>
public sealed class SeatedPlayer : IDisposable
{
    readonly Session session;
    readonly Match match;
    readonly SceneObject fight;
    IPlayerLine line;
    readonly Pilot hands = new(Skill.Usual with { KeepsUp = true });
    BattleRoom? room;
    bool gone, returning;

    public SeatedPlayer(Match match, Fighter who, int seed)
    {
        (this.match, Who) = (match, who);
        session = new Session(new World(new WorldOptions { Repeatable = true, Seed = seed + who.User }));
        session.Tables.Player = match.Account;
        World.Clock.Watch = () => match.Net.Now;
        Battlefield.Furnish();
        FightUnitsInfo.Instance.Pilot = new PlayerConfigure(who.Plane, default, Quaternion.Identity, "")
        {
            UserId = $"{who.User}", NickName = who.Name, Camp = (Camps)who.Camp, SpecialWeapon0 = who.Special1, SpecialWeapon1 = who.Special2,
        };
        fight = new SceneObject("Fight");
        fight.Add(new FightMgr { isReady = true, Plan = new(match.Plan.Mode, GameModes.Map_Pvp, 1, (TerrainNames)match.Plan.Map) });
        LandPlan land = Lands.Of((TerrainNames)match.Plan.Map);
        Ground.Lay(land, LandShaper.Shape(land));
        line = match.Net.Connect(new RoomTicket(match.Plan.Room, who.User, who.Secret));
        room = BattleRoom.Enter(line);
        fight.Get<FightMgr>()!.Listen<RoomBattleEnded>(end => Result = end);
    }

    public Fighter Who { get; }
    public World World => session.World;
    public RoomBattleEnded? Result { get; private set; }
    public IMeasuredLine Line => (IMeasuredLine)line;
    public BattleRoom Room => room!;

    /// <summary>Number of frames so far.</summary>
    public int Pictures { get; private set; }

    /// <summary>Steps per frame, which differ between machines.</summary>
    public int Pace { get; set; } = 2;

    /// <summary>Whether the pilot flies and fights, or holds the stick still.</summary>
    public bool Flies { get; set; } = true;

    public MyPlaneBehaviour? Plane => FightUnitsInfo.Instance.Player.Exists() ? FightUnitsInfo.Instance.Player.Get<MyPlaneBehaviour>() : null;

    public void Step(float frame)
    {
        if (gone)
            return;
        World.Step(frame);
        Pictures++;
        if (room is { IsSynced: true } && fight.Get<ModelCtl_Pvp>() is null)
            fight.Add<ModelCtl_Pvp>();
        if (returning && room is { IsSynced: true })
        {
            returning = false;
            Messenger.Tell(new RoomReturned());
        }
        if (Flies && Plane is { } plane)
            PlayerPlaneCommondMgr.Inst.Obey(hands.Decide(plane, PlayerPlaneCommondMgr.Inst.Orders));
    }

    /// <summary>Ends the game, which closes the connection. <see cref="Freeze"/> leaves it open.</summary>
    public void Leave()
    {
        World.Enter();
        room?.Leave();
        gone = true;
    }

    /// <summary>Stops the machine without telling the room.</summary>
    public void Freeze() => gone = true;

    /// <summary>Breaks the connection, which the game then opens again.</summary>
    public void Reconnect()
    {
        World.Enter();
        room?.Leave();
        line = match.Net.Connect(new RoomTicket(match.Plan.Room, Who.User, Who.Secret));
        (room, returning) = (BattleRoom.Enter(line), true);
    }

    public void Dispose() => World.Dispose();
}
