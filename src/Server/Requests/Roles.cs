using qxmsg;

namespace Saltwing.Server;

/// <summary>Creates the role of a new account: a pilot with a name.</summary>
public sealed class Roles : Module
{
    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_GAME_USER_RAND_NICK, MSG_QX_GAME_USER_RAND_NICK_R>(
            (player, _, answer) => answer.strNick = Names.Random(player.Data), beforeRole: true);

        registry.Answer<MSG_QX_GAME_USER_CHECK_NICK, MSG_QX_GAME_USER_CHECK_NICK_R>((player, request, answer) =>
        {
            string name = answer.strNick = request.strNick.Trim();
            answer.e = !Names.IsGood(name) ? MSG_QX_GAME_USER_CHECK_NICK_R.UNKNOWN
                : Names.IsTaken(player.Data, name) ? MSG_QX_GAME_USER_CHECK_NICK_R.EXIST
                : MSG_QX_GAME_USER_CHECK_NICK_R.SUCCEED;
        }, beforeRole: true);

        // The game sends no further request after this answer, but waits for the login data.
        registry.Hear<MSG_QX_GAME_USER_CREATE_ROLE>((player, request) =>
        {
            string name = request.strNick.Trim();
            if (player.HasRole || !Names.IsGood(name) || Names.IsTaken(player.Data, name))
            {
                player.Send(new MSG_QX_GAME_USER_CREATE_ROLE_R
                {
                    e = player.HasRole ? MSG_QX_GAME_USER_CREATE_ROLE_R.DATA_RRR : MSG_QX_GAME_USER_CREATE_ROLE_R.NICK_ERR,
                });
                return;
            }
            if (!player.World.Newcomers.MayOpen(player.Link!.Place))
            {
                player.Send(new MSG_QX_GAME_USER_CREATE_ROLE_R { e = MSG_QX_GAME_USER_CREATE_ROLE_R.UNKNOWN });
                return;
            }
            NewRole.Create(player, name);
            // the login data contains everything that the new role has been sent
            player.World.Outbox.Drop();
            player.Send(new MSG_QX_GAME_USER_CREATE_ROLE_R());
            Welcome.Enter(player);
        }, beforeRole: true);
    }
}
