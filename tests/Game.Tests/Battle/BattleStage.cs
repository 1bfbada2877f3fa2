namespace Saltwing.Game.Tests;

/// <summary>A battle over the islands without a mission. It is loaded as in the game; then the test adds the units.</summary>
public sealed class BattleStage : IDisposable
{
    public const float Frame = 0.02f;

    readonly GameStage stage;

    public BattleStage(int seed = 1, TerrainNames terrain = TerrainNames.Map_Islandday)
    {
        stage = new GameStage(seed);
        FighterScene.EnterWithoutMission(terrain);
        for (int frame = 0; !(FightScene.Exist && FightScene.Instance.LevelFullReady); frame++)
        {
            Assert.True(frame < 2000, "the battle never finished loading");
            World.Step(Frame);
        }
    }

    public World World => stage.World;

    public float Time { get; private set; }

    public SceneObject Player => FightUnitsInfo.Instance.Player!;

    public MyPlaneBehaviour Plane => Player.Get<MyPlaneBehaviour>()!;

    /// <summary>Runs the battle for some seconds. A test can check something after each frame, and stop the run by returning false.</summary>
    public void Run(float seconds, Func<bool>? look = null)
    {
        for (float end = Time + seconds; Time < end - Frame / 2f; Time += Frame)
        {
            World.Step(Frame);
            if (look is not null && !look())
                return;
        }
    }

    public SceneObject AddPlayer(Vector3 at, float heading = 0f) =>
        UnitsCreator.CreateRoomPlane(new PlayerConfigure("1012", at, Space.Euler(0f, heading, 0f), "")
        {
            Manoeuvres = [4001, 4002, 4003, 4004], SpecialWeapon0 = 5000002, SpecialWeapon1 = 5000008,
        }, true)!;

    public UnitWrap AddPlane(int grade, Camps camp, Vector3 at, float heading = 0f) =>
        UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Planes, grade = grade, camp = camp, position = at, rotation = Space.Euler(0f, heading, 0f),
        })!.Get<UnitWrap>()!;

    /// <summary>Adds a plane without a pilot, which stays where a test puts it.</summary>
    public UnitWrap AddStill(int grade, Camps camp, Vector3 at, float heading = 0f)
    {
        UnitWrap plane = AddPlane(grade, camp, at, heading);
        plane.Get<PlaneAICtrl>()!.Enabled = false;
        return plane;
    }

    public void Dispose() => stage.Dispose();
}
