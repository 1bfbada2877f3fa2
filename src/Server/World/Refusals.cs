using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>Answers requests that this server cannot fulfil. No answer here may read as a success.</summary>
public static class Refusals
{
    const int Unknown = 1;

    /// <summary>Requests whose answers have no result. They are not answered, because any answer would mean success.</summary>
    static readonly HashSet<int> Silent =
    [
        MSG_QX_FRIEND_DELETE_CHAT._MSG_QX_FRIEND_DELETE_CHAT,
        MSG_QX_FRIEND_INV_ACCEPT_ALL._MSG_QX_FRIEND_INV_ACCEPT_ALL, MSG_QX_FRIEND_INV_REJECT_ALL._MSG_QX_FRIEND_INV_REJECT_ALL,
    ];

    public static void Refuse(Player player, BasicMsgStruct request)
    {
        bool isRequest = request.MsgId % 2 == 1 && !Silent.Contains(request.MsgId);
        if (!isRequest || MessageCatalog.Create(request.MsgId + 1) is not { } answer)
            return;
        if (answer is IResult result)
            result.Result = Unknown;
        player.Send(answer);
    }
}
