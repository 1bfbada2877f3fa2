using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

public sealed class Member(Player player)
{
    /// <summary>The one who is logged in now: each login makes a new one.</summary>
    public Player Player { get; set; } = player;

    /// <summary>His side, and his place on it from 0.</summary>
    public EZY Camp { get; set; } = EZY.EZY_A;
    public int Place { get; set; }
    public bool Ready { get; set; }

    public bool IsHere => Player.World.Online.ContainsKey(Player.Id);
}

/// <summary>People who go into battles together. They stay together afterwards, until one leaves.</summary>
/// <param name="tell">says to its members how it stands</param>
public sealed class Team(int id, Action<Team> tell)
{
    /// <summary>Friends who go into battle together; larger sides are made of several teams.</summary>
    public const int MostMembers = 5;

    /// <summary>How it came about decides against whom it fights: each other, another team, or a ranked one.</summary>
    public required PVP_TYPE Kind { get; init; }

    public int Id => id;
    public required int Mode { get; set; }
    public int Map { get; set; }

    /// <summary>The requests that made it, and that sent it into its search or battle. A game that had no answer asks them again.</summary>
    public long MadeBy { get; init; }
    public long SentBy { get; set; }

    /// <summary>It looks for others.</summary>
    public bool Searches { get; set; }

    /// <summary>The one in which its members are.</summary>
    public MatchPlan? Battle { get; set; }

    public ESTATUS Status => Battle is not null ? ESTATUS.EST_FIGHT : Searches ? ESTATUS.EST_PIPEI : ESTATUS.EST_IDLE;

    public List<Member> Members { get; } = [];
    public Member Owner { get; set; } = null!;

    public bool IsLedBy(Player player) => Owner.Player.Id == player.Id;

    /// <summary>For its people: on each side where they fight each other, else on the one that they share.</summary>
    public int Places => Math.Min(MostMembers, SideOf(Mode));

    /// <summary>Pilots on each side of a battle.</summary>
    public static int SideOf(int mode) => ModeDataMgr.Instance.tableData.Get(mode).playerNum / 2;

    public bool AllReady => Members.All(member => member == Owner || member.Ready);

    public void Tell() => tell(this);

    public Member? Find(int player) => Members.Find(member => member.Player.Id == player);

    /// <summary>Its people in a mode, on all sides that it has.</summary>
    public int MostIn(int mode) => Math.Min(MostMembers, SideOf(mode)) * Camps.Length;

    EZY[] Camps => Kind == PVP_TYPE.NONE ? [EZY.EZY_A, EZY.EZY_B] : [EZY.EZY_A];

    /// <summary>There has to be room for him.</summary>
    public void Join(Player player)
    {
        var member = new Member(player);
        Sit(member);
        Members.Add(member);
        Owner ??= member;
    }

    /// <summary>Whoever sits where the new mode has no place moves to one. There has to be room for all.</summary>
    public void Play(int mode, int map)
    {
        (Mode, Map) = (mode, map);
        Members.FindAll(member => member.Place >= Places).ForEach(Sit);
    }

    /// <summary>On the first free place, on the side that has fewer people.</summary>
    void Sit(Member member) => (member.Camp, member.Place) =
        (from camp in Camps.OrderBy(camp => Members.Count(other => other != member && other.Camp == camp))
         from place in Enumerable.Range(0, Places)
         where At(camp, place) is null
         select (camp, place)).First();

    public Member? At(EZY camp, int place) => Members.Find(member => member.Camp == camp && member.Place == place);

    /// <summary>The old owner has to say anew that he is ready.</summary>
    public void HandOver(Member next)
    {
        (Owner.Ready, next.Ready, Owner) = (false, false, next);
        Tell();
    }

    /// <summary>The member who came first takes over from an owner who goes.</summary>
    public void Remove(Member member)
    {
        Members.Remove(member);
        if (Owner == member && Members.Count > 0)
            Owner = Members[0];
    }
}
