using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Measurements;

/// <summary>The player over the islands, with a dozen enemies all around and the whole battle page.</summary>
sealed class BattlePage : IDisposable
{
    public const float Frame = 0.02f;
    const int Enemies = 12;

    readonly World world;
    readonly GameSession session;
    readonly List<SceneObject> enemies = [];

    public BattlePage(World world)
    {
        this.world = world;
        session = new GameSession(world);
        // the game creates this at its start, long before a battle
        _ = AudioConfigInGame.Instance;
        I18n.Instance.Init();
        FighterScene.EnterWithoutMission(TerrainNames.Map_Islandday);
        while (!(FightScene.Exist && FightScene.Instance.LevelFullReady))
            world.Step(Frame);
        Vector3 start = new(0f, 1500f, 0f);
        SceneObject player = UnitsCreator.CreateRoomPlane(new PlayerConfigure("1012", start, Quaternion.Identity, ""), true)!;
        // no plane can be destroyed, whatever it collides with
        player.Get<UnitWrap>()!.unitAction.SetLockHp(1f);
        for (int i = 0; i < Enemies; i++)
        {
            SceneObject enemy = UnitsCreator.CreateUnit(new UnitCreateInfo { grade = 1, camp = Camps.Red, position = start + Place(i) })!;
            enemy.Get<UnitWrap>()!.unitAction.SetLockHp(1f);
            enemy.Get<PlaneAICtrl>()!.Destroy();
            enemies.Add(enemy);
        }
    }

    public void Dispose() => session.Dispose();

    /// <summary>Called before each step: turns the player's plane and keeps the enemies around it.</summary>
    public void Turn()
    {
        world.Input.Set(Key.D, true);
        Vector3 player = FightUnitsInfo.Instance.PlayerPosition;
        for (int i = 0; i < enemies.Count; i++)
            enemies[i].Position = player + Place(i);
    }

    /// <summary>Position of an enemy relative to the player.</summary>
    static Vector3 Place(int i)
    {
        (float sin, float cos) = MathF.SinCos(i * MathF.Tau / Enemies);
        return new Vector3(sin, 0.1f, cos) * (600f + 200f * i);
    }
}
