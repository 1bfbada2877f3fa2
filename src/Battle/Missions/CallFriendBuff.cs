/*
 * Reads plane grades from the buff's parameter and offers them to the current fight mode; the
 * planes are sent from here only if there is no mode or it does not return true.
 */
namespace Saltwing.Battle;

/// <summary>Calls friendly planes; twice as many with the double effect.</summary>
public sealed class CallFriendBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.CallFriend, static () => new CallFriendBuff());

    public override void Apply(MyPlaneBehaviour plane)
    {
        int[] grades = [.. data.param.Split('|').Select(static text => int.Parse(text, CultureInfo.InvariantCulture))];
        FightModelBase? mode = FightMgr.Inst?.modeController;
        if (mode?.CreateFriend(grades, doubleEffect) != true)
            CallFriends(grades, plane);
    }

    void CallFriends(int[] grades, MyPlaneBehaviour plane)
    {
        // Runs on across grades: "3|5" with the double effect asks for places 1 and 2, then 3 and
        // 4.
        int place = 0;
        foreach (int grade in grades)
        {
            for (int i = 0; i < (doubleEffect ? 2 : 1); i++)
                UnitsCreator.SendPlane(grade, Camps.Blue, GenPosMgr.Instance.GetAiSpawnPos(FightMgr.Inst?.Plan.Mode ?? default, ++place),
                    plane.Object.Position);
        }
    }
}
