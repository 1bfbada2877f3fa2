using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Measurements;

/// <summary>The battle page in a turn with a dozen enemies in view and behind: markers, arrows, radar and gauges all
/// change in every frame.</summary>
public sealed class PageMemory : Measurement
{
    const int Enemies = 12, WarmUp = 400, Steps = 400;
    const float Frame = 0.02f;

    public override string Name => "battle page memory";
    public override string Unit => "bytes a frame";
    public override double Limit => 1000;
    public override int Runs => 1;

    public override double Run()
    {
        using var world = new World(new WorldOptions { Repeatable = true });
        using var session = new GameSession(world);
        I18n.Instance.Init();
        FlyCtrlOutput.InitConfig();
        world.Scenes.Register(SceneNames.Fight, WithoutMission);
        SceneMgr.EnterFightScene();
        while (!(FightScene.Exist && FightScene.inst.LevelFullReady))
            world.Step(Frame);
        Vector3 start = new(0f, 1500f, 0f);
        UnitsCreator.CreateRoomPlane(new PlayerConfigure("1012", start, Quaternion.Identity, ""), true);
        var enemies = new List<SceneObject>();
        for (int i = 0; i < Enemies; i++)
        {
            SceneObject enemy = UnitsCreator.CreateUnit(new UnitCreateInfo { grade = 1, camp = Camps.Red, position = start })!;
            enemy.Get<PlaneAICtrl>()!.Destroy();
            enemies.Add(enemy);
        }
        var canvas = new BlankCanvas();
        for (int i = 0; i < WarmUp; i++)
            Step(world, enemies, canvas);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Steps; i++)
            Step(world, enemies, canvas);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Steps;
    }

    static IEnumerator<Wait> WithoutMission(Scene scene, Action<float> progress)
    {
        FighterScene.Furnish();
        new SceneObject("Fight").Add(new FightMgr { Enabled = false });
        new SceneObject("Gates").Add<FightScene>();
        TerrainManager.inst.CreateTerrain(TerrainNames.Map_Islandday);
        yield break;
    }

    static void Step(World world, List<SceneObject> enemies, Canvas canvas)
    {
        world.Input.Set(Key.D, true);
        Vector3 player = FightUnitsInfo.inst.PlayerPosition;
        for (int i = 0; i < enemies.Count; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / enemies.Count);
            enemies[i].Position = player + new Vector3(sin, 0.1f, cos) * (600f + 200f * i);
        }
        world.Step(Frame);
        world.Ui.DrawAll(canvas);
    }

    /// <summary>Takes everything and draws nothing.</summary>
    sealed class BlankCanvas : Canvas
    {
        public override float PixelScale => 1f;
        public override void Save() { }
        public override void Restore() { }
        public override void Transform(in Matrix3x2 local) { }
        public override void Fade(float alpha) { }
        public override void Clip(Rect area, float fadeEdge = 0f) { }
        public override void Plate(Rect area, in Plate plate) { }
        public override void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours) { }
        public override void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false) { }
        public override void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour) { }
        public override void Disc(Vector2 centre, float radius, Colour colour) { }
        public override void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style) { }
        public override void Icon(string name, Rect area, Colour colour) { }
        public override void Picture(string address, Rect area, Colour tint, Rect? part = null) { }
    }
}
