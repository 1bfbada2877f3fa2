/*
 * Sends one pulse of 900 m and collects the lights of all speck sources for 20 steps of 0.05 s, to
 * check how far it gets and that it leaves its sender visible.
 */
namespace Saltwing.Game.Tests;

public sealed class PulseTests
{
    /// <summary>The player must see the unit that sends the pulse all the time, to be able to shoot at it.</summary>
    [Fact]
    public void APulseRunsToItsEdgeAndNeverHidesItsSender()
    {
        const float Radius = 900f, Hull = 60f;
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 900f, 0f));
        new SceneObject("managers").Add<PulseShow>();
        var sender = new SceneObject("sender") { Position = new Vector3(0f, 900f, 3000f) };
        Messenger.Tell(new PulseSent(sender, Radius));
        var lights = new List<Speck>();
        float reached = 0f;
        for (int i = 0; i < 20; i++)
        {
            battle.Run(0.05f);
            lights.Clear();
            foreach (ISpeckSource source in World.Current.View.SpeckSources)
                source.Add(lights, BattleCamMgr.Instance.CurrentCamera);
            // Subtracting the size gives the near edge of a light, and lights beyond 1.5 radii are
            // ignored.
            float[] away = [.. lights.Where(light => Vector3.Distance(light.Position, sender.Position) < Radius * 1.5f)
                .Select(light => Vector3.Distance(light.Position, sender.Position) - light.Size)];
            // The first two steps are exempt, as the pulse starts at the sender.
            if (i > 1)
                Assert.DoesNotContain(away, static near => near < Hull);
            // Keeps the farthest edge of all steps, which must end between 765 and 990 m.
            reached = away.Append(reached).Max();
        }
        Assert.InRange(reached, Radius * 0.85f, Radius * 1.1f);
    }
}
