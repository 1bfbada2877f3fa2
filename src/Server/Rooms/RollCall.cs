namespace Saltwing.Server;

/// <summary>
/// Players who were called into a battle and have not connected yet. Those who never do are logged, so that the owner of the server notices a blocked port.
/// </summary>
public sealed class RollCall
{
    /// <summary>Seconds within which even a slow machine connects. A game tries for longer than that before it gives up.</summary>
    const double Patience = 18;

    readonly Dictionary<(int Room, int User), (MatchPlan Plan, string Name, double Until)> called = [];

    public void Call(MatchPlan plan, double now)
    {
        foreach (Fighter who in plan.Fighters.Where(who => !who.IsRobot))
            called[(plan.Room, who.User)] = (plan, who.Name, now + Patience);
    }

    public void Strike(int room, int user) => called.Remove((room, user));

    public void Check(double now, int port)
    {
        foreach ((var who, (MatchPlan plan, string name, double until)) in called)
        {
            if (now < until)
                continue;
            called.Remove(who);
            plan.ShutOut[who.User] = true;
            Log.Line($"{name} was called into a battle and never came; if that happens to all who play from elsewhere, port {port} (UDP) is closed to them");
        }
    }
}
