using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>
/// A battle without a mission, to try the controls and to look at the battle page: the player's plane, a wingman and a handful of enemies over the islands.
/// </summary>
static class FreeFlight
{
    public static void Build(TerrainNames land) => Build(land, static () => new SceneObject("Guests").Add<Guests>());

    /// <param name="begin">creates the player and the other planes</param>
    public static void Build(TerrainNames land, Action begin)
    {
        _ = new GameSession(World.Current);
        I18n.Instance.Init();
        FighterScene.EnterWithoutMission(land, begin);
    }

    /// <summary>The first mission with its task replaced by an empty one, so that the player can fly alone.</summary>
    public static void DayOff() => Build(TerrainNames.Map_Islandday, static () => new SceneObject("Day off").Add<Holiday>());

    /// <summary>Starts all planes as soon as the battle has been loaded.</summary>
    abstract class Start : Component
    {
        protected override void OnStarted() => Run(Begin());

        protected abstract void TakeOff();

        IEnumerator<Wait> Begin()
        {
            yield return Wait.Until(static () => FightScene.Exist && FightScene.Instance.LevelFullLoaded);
            TakeOff();
        }
    }

    sealed class Holiday : Start
    {
        protected override void TakeOff()
        {
            FightMgr fight = FightMgr.Inst!;
            fight.Plan = new BattlePlan(Rows.FirstStage, GameModes.Map_Ship, 0, TerrainNames.Map_Islandday);
            FightUnitsInfo.Instance.Pilot = new PlayerConfigure(Rows.FirstPlaneCode, default, Quaternion.Identity, "");
            fight.Object.Add(Missions.Create(GameModes.Map_Ship, 0)!);
        }
    }

    sealed class Guests : Start
    {
        protected override void TakeOff()
        {
            var start = new Vector3(0f, 420f, -5200f);
            UnitsCreator.CreateRoomPlane(new PlayerConfigure(Rows.FirstPlaneCode, start, Quaternion.Identity, "")
            {
                Manoeuvres = [4001, 4007, 4003, 4005],
            }, true);
            Add(Camps.Blue, start + new Vector3(-90f, -10f, 60f), 0f);
            for (int i = 0; i < 5; i++)
                Add(Camps.Red, start + new Vector3(-500f + 260f * i, 60f + 50f * (i % 3), 1100f + 300f * (i % 2)), 160f + 20f * i);
        }

        static void Add(Camps camp, Vector3 place, float heading) => UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Planes, grade = 1, camp = camp, position = place, rotation = Space.Euler(0f, heading, 0f),
        });
    }
}
