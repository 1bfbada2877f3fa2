using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

public sealed class Member(Player player)
{
    /// <summary>The player's current login. Each login creates a new object.</summary>
    public Player Player { get; set; } = player;

    /// <summary>The member's side. <see cref="Place"/> is the place on that side, from 0.</summary>
    public EZY Camp { get; set; } = EZY.EZY_A;
    public int Place { get; set; }
    public bool Ready { get; set; }

    /// <summary>Number of the request with which the player entered the team.</summary>
    public long EnteredBy { get; } = player.World.Outbox.Number;

    public bool IsHere => Player.World.Online.ContainsKey(Player.Id);
}

/// <summary>Players who go into battles together. They stay together after a battle, until they leave.</summary>
/// <param name="tell">sends the team's state to its members</param>
public sealed class Team(int id, Action<Team> tell)
{
    /// <summary>Largest number of members on a side. Larger sides are made of several teams.</summary>
    public const int MostMembers = 5;

    /// <summary>Kind of battle, which decides on the opponents: each other, another team, or another ranked team.</summary>
    public required PVP_TYPE Kind { get; init; }

    public int Id => id;
    public required int Mode { get; set; }
    public int Map { get; set; }

    /// <summary>
    /// Number of the request that created the team. <see cref="SentBy"/> is the request that started its search or battle. They are kept to recognise a request
    /// that a game repeats because it got no answer.
    /// </summary>
    public long MadeBy { get; init; }
    public long SentBy { get; set; }

    /// <summary>True while the team is searching for others.</summary>
    public bool Searches { get; set; }

    /// <summary>The battle that the members are in.</summary>
    public MatchPlan? Battle { get; set; }

    public ESTATUS Status => Battle is not null ? ESTATUS.EST_FIGHT : Searches ? ESTATUS.EST_PIPEI : ESTATUS.EST_IDLE;

    public List<Member> Members { get; } = [];
    public Member Owner { get; set; } = null!;

    public bool IsLedBy(Player player) => Owner.Player.Id == player.Id;

    /// <summary>Number of places for members on each side.</summary>
    public int Places => Math.Min(MostMembers, SideOf(Mode));

    /// <summary>Number of pilots on each side of a battle.</summary>
    public static int SideOf(int mode) => ModeDataMgr.Instance.tableData.Get(mode).playerNum / 2;

    public bool AllReady => Members.All(member => member == Owner || member.Ready);

    public void Tell() => tell(this);

    public Member? Find(int player) => Members.Find(member => member.Player.Id == player);

    /// <summary>Largest number of members in a mode, on all sides together.</summary>
    public int MostIn(int mode) => Math.Min(MostMembers, SideOf(mode)) * Camps.Length;

    EZY[] Camps => Kind == PVP_TYPE.NONE ? [EZY.EZY_A, EZY.EZY_B] : [EZY.EZY_A];

    /// <summary>Adds a player. The team must have a free place.</summary>
    public void Join(Player player)
    {
        var member = new Member(player);
        Sit(member);
        Members.Add(member);
        Owner ??= member;
    }

    /// <summary>Changes mode and map. Members whose place does not exist in the new mode get another one; there must be room for all.</summary>
    public void Play(int mode, int map)
    {
        (Mode, Map) = (mode, map);
        Members.FindAll(member => member.Place >= Places).ForEach(Sit);
    }

    /// <summary>Gives a member the first free place on the side with fewer members.</summary>
    void Sit(Member member) => (member.Camp, member.Place) =
        (from camp in Camps.OrderBy(camp => Members.Count(other => other != member && other.Camp == camp))
         from place in Enumerable.Range(0, Places)
         where At(camp, place) is null
         select (camp, place)).First();

    public Member? At(EZY camp, int place) => Members.Find(member => member.Camp == camp && member.Place == place);

    /// <summary>Makes another member the owner. The old owner has to confirm again to be ready.</summary>
    public void HandOver(Member next)
    {
        (Owner.Ready, next.Ready, Owner) = (false, false, next);
        Tell();
    }

    /// <summary>Removes a member. If it was the owner, the member who joined first takes over.</summary>
    public void Remove(Member member)
    {
        Members.Remove(member);
        if (Owner == member && Members.Count > 0)
            Owner = Members[0];
    }
}
