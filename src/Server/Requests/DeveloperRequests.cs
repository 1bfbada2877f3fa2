using qxmsg;

namespace Saltwing.Server;

/// <summary>Requests for any amount of gold or items, to test with. Only a server that was started with --developer answers them.</summary>
public sealed class DeveloperRequests : Module
{
    /// <summary>Largest amount that can be set. The rest of the range is left for later income.</summary>
    const long Richest = long.MaxValue / 2;

    public override void Register(Registry registry)
    {
        registry.Hear<MSG_QX_GAME_USER_MODIFY_GOLD_DIA>((player, request) =>
        {
            if (!player.World.IsDeveloper || request.llGold is < 0 or > Richest || request.llDia is < 0 or > Richest)
                return;
            player.Data.Run($"UPDATE player SET gold = {request.llGold}, diamonds = {request.llDia} WHERE id = {player.Id}");
            player.Send(new MSG_QX_GAME_DATA_USER_GOLD_R { llGold = request.llGold });
            player.Send(new MSG_QX_GAME_DATA_USER_DIA_R { llDia = request.llDia });
        });

        registry.Hear<MSG_QX_GAME_USER_GET_ITEM_5001>((player, request) =>
        {
            if (!player.World.IsDeveloper || request.nNum <= 0)
                return;
            if (request.nItemId == 0)
                player.GainExperience(request.nNum);
            else if (Bag.KindOf(request.nItemId) != 0)
                player.Give(request.nItemId, request.nNum);
        });
    }
}
