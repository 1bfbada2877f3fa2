/*
 * Handles sign-in answers. Two methods store the answer in basicSignDataInfo before they post a
 * refresh, so listeners read the new state; the third posts only if Tell returns true.
 */
using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about the daily sign-in.</summary>
public static class SignAnswers
{
    public static void NetReceiveSignData(MSG_QX_GAME_DB_DATA_QIANDAO_R answer)
    {
        GameDataManager.basicSignDataInfo.SetSignTable(answer);
        Post(ReceiveMsg.DATA_REFRESH_SIGN_DATA);
    }

    public static void NetReceiveSignCurDay(MSG_QX_GAME_DATA_QIANDAO_R answer)
    {
        GameDataManager.basicSignDataInfo.SetSignState(answer);
        Post(ReceiveMsg.DATA_REFRESH_SIGN_DAY);
    }

    public static void NetReceiveSignSendBack(MSG_QX_GAME_QIANDAO_R answer)
    {
        // Nothing from this answer is stored here.
        if (Tell(answer))
            Post(ReceiveMsg.DATA_REFRESH_SIGN_DAY);
    }
}
