using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Requests about parts of planes.</summary>
public static partial class Requests
{
    [On(SEND_PLANE_UP_GRADE)]
    public static void NetSendPlaneUpGrade(int planeId, int part) =>
        BasicGameProxy.Instance.SendGamePlaneGradeUp(new() { nPlaneId = planeId, nEqupPos = part });

    /// <param name="refitId">the refit, or 0 to remove it</param>
    [On(SEND_REFORM)]
    public static void NetSendReform(int planeId, int grade, int refitId) =>
        BasicPlaneProxy.Instance.SendPlaneSetTzid(new() { nPlaneId = planeId, nPlaneGrade = grade, nTZId = refitId });
}
