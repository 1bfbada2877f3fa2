/*
 * Passes an answer on to the game's listeners, but only when Tell returns true for it.
 */
using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about parts and refits of planes.</summary>
public static class PlaneAnswers
{
    public static void NetReceivePlaneUpGrade(MSG_QX_GAME_PLANE_GRADE_UP_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_PLANE_UP_GRADE, answer);
    }

    public static void NetReceiveReform(MSG_QX_PLANE_SET_TZID_R answer)
    {
        // Listeners get plane, grade and refit as three values in this order, not the answer
        // object.
        if (Tell(answer))
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_EQUP_REFORM, answer.nPlaneId, answer.nPlaneGrade, answer.nTZId);
    }
}
