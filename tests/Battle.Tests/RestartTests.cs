namespace Saltwing.Battle.Tests;

/// <summary>The next plane must not be lost to what has ended the one before it.</summary>
public sealed class RestartTests
{
    /// <summary>In the dark a plane begins again where the player has reached a place: here he dives through it into the sea.</summary>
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
