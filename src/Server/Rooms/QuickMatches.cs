/*
 * Groups lone players by mode in two steps: creating a team only records the wished mode and map,
 * and a later request turns that wish into a waiting entry. Begin runs once enough entries of a
 * mode wait, or through BeginLater after a delay that the first entry starts. It takes the whole
 * mode off the list, so a timer that comes after a full battle may find nobody and does nothing.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Somebody alone who wants a battle at once. Whoever else looks for the same mode within a few seconds comes along, and robots
/// take the other seats.
/// </summary>
public sealed class QuickMatches : Module
{
    private const int LongestWait = 5;

    /// <summary>What each one wants to fly.</summary>
    private readonly Dictionary<int, (int Mode, int Map)> wishes = [];
    private readonly List<(int Player, int Mode, int Map)> waiting = [];

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_CREATE, MSG_QX_FIGHT_ORD_TEAM_CREATE_R>((player, request, answer) =>
        {
            // An unknown mode gives null, which also fails this pattern, so it is refused just
            // like a mode for 11 players.
            if (ModeDataMgr.GetInst().tableData.Find(request.wModelId) is not { playerNum: <= 10 })
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MODELID;
            else
                wishes[player.Id] = (request.wModelId, request.wMapId);
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_PIPEI, MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>((player, _, answer) =>
        {
            if (!wishes.TryGetValue(player.Id, out var wish))
            {
                answer.e = MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.NO_TEAMID;
                return;
            }
            // Asking twice must not count one player as two; the new entry goes to the end with
            // the latest wish.
            waiting.RemoveAll(one => one.Player == player.Id);
            waiting.Add((player.Id, wish.Mode, wish.Map));
            player.Send(new MSG_QX_FIGHT_ORD_TEAM_DATA_ADD_PIPEI_R());
            World world = player.World;
            if (waiting.Count(one => one.Mode == wish.Mode) >= ModeDataMgr.GetInst().tableData.Get(wish.Mode).playerNum)
                Begin(world, wish.Mode);
            else if (waiting.Count(one => one.Mode == wish.Mode) == 1)
                BeginLater(world, wish.Mode);
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI, MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>((player, _, answer) =>
        {
            if (waiting.RemoveAll(one => one.Player == player.Id) == 0)
                answer.e = MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R.NO_PIPEI;
        });
        registry.Answer<MSG_QX_FIGHT_ORD_TEAM_LEAVE, MSG_QX_FIGHT_ORD_TEAM_LEAVE_R>((player, _, _) => wishes.Remove(player.Id));
    }

    private async void BeginLater(World world, int mode)
    {
        await Task.Delay(TimeSpan.FromSeconds(LongestWait));
        // The code after the delay may run on another thread and the lists have no lock, so Begin
        // goes through Turns.
        world.Turns.Add(() => Begin(world, mode));
    }

    private void Begin(World world, int mode)
    {
        List<(int Player, int Mode, int Map)> together = [.. waiting.Where(one => one.Mode == mode && world.Online.ContainsKey(one.Player))];
        waiting.RemoveAll(one => one.Mode == mode);
        if (together.Count == 0)
            return;
        int next = 0;
        // The longest waiting player's map counts for all. Three players get camps 0, 1, 0.
        Battles.Begin(world, mode, together[0].Map, BattleKind.Match, [.. together.Select(one => new Recruit(world.Online[one.Player], next++ % 2))]);
    }
}
