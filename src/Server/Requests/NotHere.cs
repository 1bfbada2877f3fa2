using qxmsg;

namespace Saltwing.Server;

/// <summary>Answers requests for features that this server does not have.</summary>
public sealed class NotHere : Module
{
    public override void Register(Registry registry)
    {
        // tasks begin automatically, and missions have only one difficulty
        registry.Answer<MSG_QX_GAME_GET_TASK, MSG_QX_GAME_GET_TASK_R>((_, request, answer) =>
            (answer.e, answer.nTaskId) = (MSG_QX_GAME_GET_TASK_R.NO_TASKID, request.nTaskId));
        registry.Answer<MSG_QX_GAME_USER_GAMELEVEL, MSG_QX_GAME_USER_GAMELEVEL_R>((_, request, answer) =>
            (answer.e, answer.nGameLevelId) = (MSG_QX_GAME_USER_GAMELEVEL_R.NO_GAMELEVEL, request.nGameLevelId));
        // there is no partner programme and no web page: these answers keep their zeros
        registry.Answer<MSG_QX_GAME_PARTNER_LOGIN, MSG_QX_GAME_PARTNER_DATA_DA_CA_R>((_, _, _) => { });
        registry.Answer<MSG_QX_GAME_GET_WEB_KEY, MSG_QX_GAME_GET_WEB_KEY_R>((_, _, _) => { });
    }
}
