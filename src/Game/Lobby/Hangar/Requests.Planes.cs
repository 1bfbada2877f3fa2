using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Parts of planes.</summary>
public static partial class Requests
{
    [On(SEND_PLANE_UP_GRADE)]
    public static void NetSendPlaneUpGrade(int planeId, int part) =>
        BasicGameProxy.Instance.SendGamePlaneGradeUp(new() { nPlaneId = planeId, nEqupPos = part });

    /// <param name="refitId">0 takes the refit off</param>
    [On(SEND_REFORM)]
    public static void NetSendReform(int planeId, int grade, int refitId) =>
        BasicPlaneProxy.Instance.SendPlaneSetTzid(new() { nPlaneId = planeId, nPlaneGrade = grade, nTZId = refitId });
}
