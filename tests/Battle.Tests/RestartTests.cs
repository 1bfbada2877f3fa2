namespace Saltwing.Battle.Tests;

/// <summary>The next plane must not be lost to what has ended the one before it.</summary>
public sealed class RestartTests
{
    const int LowLight = 30001, Mission = 11;

    /// <summary>In the dark a plane begins again where the player has reached a place: here he dives through it into the sea.</summary>
    [Fact]
    public void ADiveIsNotRepeated()
    {
        using var field = new Skirmish(1, TerrainNames.Map_Islandnight);
        FightMgr fight = FightMgr.Inst!;
        (fight.Show, fight.Plan) = (new Steadfast(), new BattlePlan(LowLight, GameModes.Map_Ship, Mission, TerrainNames.Map_Islandnight));
        int lost = 0;
        fight.Listen(FightConst.PLAYER_DEAD, () => lost++);
        fight.Object.Add(Missions.Create(GameModes.Map_Ship, Mission)!);
        field.Run(14f);
        field.Player!.Object.SetPose(new Vector3(-200f, 420f, -1080f), Space.Euler(55f, 0f, 0f));
        field.Run(15f);
        Assert.Equal(1, lost);
    }

    sealed class Steadfast : IShow
    {
        public PlayerConfigure Pilot() => new("1012", default, Quaternion.Identity, "");

        public IEnumerator<Wait> Opening()
        {
            yield break;
        }

        public void AskRevive(int reviveCount, Callback flyOn, Callback giveUp) => flyOn();
    }
}
