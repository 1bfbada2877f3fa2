namespace Saltwing.Game;

/// <summary>Plays one second of a battle without a picture, beside the lobby, so that the runtime has loaded
/// its classes before the player's first battle.</summary>
static class FirstBattle
{
    const float Frame = 1f / 50f, Longest = 60f, Flown = 1f;
    const int Enemies = 3;

    static readonly Lazy<Task> rehearsal = new(static () => Task.Run(Play));

    /// <summary>Starts the rehearsal. Later calls in the same process do nothing.</summary>
    public static void Rehearse() => _ = rehearsal.Value;

    static void Play()
    {
        using IDisposable log = Log.Capture(static (level, text) =>
        {
            if (level == LogLevel.Error)
                Log.Sink(level, text);
        });
        using var world = new World(new WorldOptions { Repeatable = true });
        using var session = new GameSession(world);
        I18n.Instance.Init();
        FighterScene.EnterWithoutMission(TerrainNames.Map_Islandday);
        Run(world, Longest, static () => FightScene.Exist && FightScene.Instance.LevelFullReady);
        Vector3 start = new(0f, 1500f, 0f);
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(Rows.FirstPlaneCode, start, Quaternion.Identity, ""), isLocal: true);
        for (int i = 1; i <= Enemies; i++)
            UnitsCreator.CreateUnit(new UnitCreateInfo { grade = 1, camp = Camps.Red, position = start + new Vector3(0f, 0f, 400f * i) });
        Run(world, Flown, static () => false);
    }

    static void Run(World world, float seconds, Func<bool> done)
    {
        for (float time = 0f; time < seconds && !done(); time += Frame)
            world.Step(Frame);
    }
}
