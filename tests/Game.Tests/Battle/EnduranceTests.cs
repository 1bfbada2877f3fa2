/*
 * Fights for two hours of game time and fails if an error is logged, an object gets an impossible
 * pose, or the memory keeps growing. The battle runs minute by minute. Within a minute, the
 * callback replaces a lost player, sends the next wave when no enemy is left, and lets the pilot
 * fly. Between minutes the test checks all poses and the errors collected so far, and at the end
 * it compares two measurements of the memory.
 */
using Saltwing.Game.Tests.Together;

namespace Saltwing.Game.Tests;

/// <summary>These tests measure the memory of the whole process, so no other test may run at the same time.</summary>
[Collection(nameof(Alone))]
public sealed class EnduranceTests
{
    /// <summary>Bytes by which the memory may grow between the first quarter of an hour and the second hour.</summary>
    const long Leeway = 6L << 20;

    /// <summary>
    /// Kind, grade and starting height of the extra unit in a wave. The wave number modulo the
    /// length picks the row, so wave 1 gets the second row and wave 8 the first.
    /// </summary>
    static readonly (UnitSpecificType Kind, int Grade, float Height)[] others =
    [
        (UnitSpecificType.RobotPlanes, 2003, 1300f), (UnitSpecificType.Pilotless, 11, 1100f), (UnitSpecificType.UAV, 1, 900f),
        (UnitSpecificType.Ship, 1, 0f), (UnitSpecificType.LandMine, 1, 1200f), (UnitSpecificType.AirDefenseGun, 1, 1f),
        (UnitSpecificType.AirDefenceMissile, 1, 1f), (UnitSpecificType.LockedTank, 1, 1f),
    ];

    /// <summary>Wave after wave, with wingmen, ships and guns. Planes that are lost are replaced.</summary>
    [LongFact]
    public void TwoHoursOfBattle()
    {
        var errors = new List<string>();
        using IDisposable listening = Log.Capture((level, text) =>
        {
            // Stops at 20 texts, so that an error repeated in each frame neither fills the memory
            // being measured nor floods the message.
            if (level == LogLevel.Error && errors.Count < 20)
                errors.Add(text);
        });
        // Created after the capture starts, so errors during loading are collected too.
        using var battle = new BattleStage(seed: 11);
        var pilot = new ScriptedPilot(battle);
        int waves = 0, lost = 0;
        long early = 0;
        (int Objects, float Time) most = default;
        for (int minute = 0; minute < 120; minute++)
        {
            battle.Run(60f, () =>
            {
                if (!FightUnitsInfo.Instance.Player.Exists())
                {
                    // The plane must exist before pilot.Fly() is called further down in the same
                    // frame.
                    battle.AddPlayer(new Vector3(0f, 1000f, -5000f));
                    lost++;
                }
                if (FightUnitsInfo.Instance.EnemyUnitCount == 0)
                    Send(battle, ++waves);
                pilot.Fly();
                return true;
            });
            int objects = CheckPoses(battle.World);
            if (objects > most.Objects)
                most = (objects, battle.Time);
            Assert.True(errors.Count == 0, $"minute {minute}: {string.Join('\n', errors)}");
            // The first measurement waits until the battle has run for a while, so that what is
            // loaded once does not count as growth. Passing true collects garbage first.
            if (minute == 15)
                early = GC.GetTotalMemory(true);
        }
        long late = GC.GetTotalMemory(true);
        Assert.True(waves > 20, $"{waves} waves, {lost} planes lost");
        Assert.True(late - early < Leeway, $"{early >> 20} MB grew to {late >> 20} MB, {most.Objects} objects at {most.Time:0} s");
    }

    static void Send(BattleStage battle, int wave)
    {
        // A wave has 4 to 10 planes of changing grades. Wave 1 has five, with grades 2, 3, 4, 5
        // and 6.
        for (int i = 0; i < 4 + wave % 7; i++)
            battle.AddPlane(1 + (wave + i) % 6, Camps.Red, new Vector3(i * 300f - 600f, 1200f, 2500f), 180f);
        // At most one wingman joins per wave, and only while there are fewer than four friends, so
        // the blue side cannot pile up.
        if (FightUnitsInfo.Instance.friendUnitMangerList.Count < 4)
            battle.AddPlane(21 + wave % 3, Camps.Blue, new Vector3(200f, 1100f, -3000f));
        (UnitSpecificType kind, int grade, float height) = others[wave % others.Length];
        UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = kind, grade = grade, code = "1015", position = new Vector3(-500f, height, 1500f) });
    }

    /// <summary>Checks the poses of all objects and returns their number.</summary>
    static int CheckPoses(World world)
    {
        int count = 0;
        foreach (Scene scene in world.Scenes.Loaded)
        {
            foreach (SceneObject root in scene.RootObjects)
                Check(root);
        }
        return count;

        void Check(SceneObject thing)
        {
            count++;
            // The squared length stops being finite as soon as one of the four components is not a
            // number or infinite.
            Assert.True(Space.IsFinite(thing.Position) && float.IsFinite(thing.Rotation.LengthSquared()), $"{thing.Name} is nowhere");
            foreach (SceneObject child in thing.Children)
                Check(child);
        }
    }
}
