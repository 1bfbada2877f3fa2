namespace Saltwing.Battle.Tests;

/// <summary>The next plane must not be lost for the same reason as the last one.</summary>
public sealed class RestartTests
{
    /// <summary>
    /// In this mission a new plane starts at the last place that the player has reached. Here the player has reached it in a dive into the sea.
    /// </summary>
    [Fact]
    public void ADiveIsNotRepeated()
    {
        using Skirmish field = Skirmish.OfMission(11);
        FightMgr fight = FightMgr.Inst!;
        fight.Show = new Steadfast();
        int lost = 0;
        fight.Listen(FightConst.PLAYER_DEAD, () => lost++);
        field.Begin();
        field.Run(14f);
        field.Player!.Object.SetPose(new Vector3(-200f, 420f, -1080f), Space.Euler(55f, 0f, 0f));
        field.Run(15f);
        Assert.Equal(1, lost);
    }
}
