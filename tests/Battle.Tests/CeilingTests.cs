namespace Saltwing.Battle.Tests;

/// <summary>Planes may not climb high past the lighthouses. The warning must leave a climbing player enough time to push the nose down.</summary>
public sealed class CeilingTests
{
    [Theory]
    [InlineData(90f)]
    [InlineData(45f)]
    [InlineData(20f)]
    public void TheWarningComesThreeSecondsBefore(float climb)
    {
        using Skirmish field = Begin();
        FightMgr fight = FightMgr.Inst!;
        double now = 0, warned = 0, lost = 0;
        Vector3 start = field.Player!.Object.Position with { Y = 300f };
        field.Player.Object.Position = start;
        Messenger.AddEventListener(Constant.BATTLE_TIP, (_, _) => warned = warned > 0 ? warned : now);
        Messenger.AddEventListener(FightConst.PLAYER_DEAD, () => lost = now);
        field.Run(60f, () =>
        {
            now = fight.Clock.Time;
            if (field.Player is { } plane)
                plane.Object.SetPose(start with { Y = plane.Object.Position.Y }, Space.Euler(-climb, 0f, 0f));
            return lost == 0;
        });
        Assert.True(warned > 0 && lost - warned > 3, $"warned after {warned:0.0} s, lost after {lost:0.0} s");
    }

    /// <summary>A plane that was saved by its shield there, and is lost later, was lost for another reason.</summary>
    [Theory]
    [InlineData(0f, "mission11/tooHigh")]
    [InlineData(1e6f, "")]
    public void OnlyWhoIsLostUpThereReadsThatHeWasTooHigh(float shield, string reason)
    {
        using Skirmish field = Begin();
        MyPlaneBehaviour plane = field.Player!;
        plane.planeProperty.Shield = shield;
        plane.Object.Position = plane.Object.Position with { Y = 1800f };
        field.Run(0.1f);
        Assert.Equal((shield == 0f, reason), (plane.planeProperty.Hp <= 0f, FightMgr.Inst!.modeController!.LossReason));
    }

    static Skirmish Begin()
    {
        Skirmish field = Skirmish.OfMission(11);
        field.Begin();
        field.Run(30f, () => !PlayerPlaneGenReady.PilotFlies);
        return field;
    }
}
