namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_13 : StoryMission
{
    protected override void OnStarted()
    {
        // planes from a launch pad stay near the player, as those of the waves do
        this.Listen(FightConst.UNIT_ADDED, (unit, side) =>
        {
            if (side == PlayerType.Enemy)
                KeepNear(unit.Object);
        });
        base.OnStarted();
    }
}
