/*
 * Lets computer-controlled planes fight and judges the result with wide limits instead of exact
 * values. One test watches two teams without a player, one lets ScriptedPilot fight as a beginner,
 * and one keeps the player in a circle to compare grades. Fixed seeds are passed to the stage, and
 * the callback given to Run checks or steers after each frame and can end the battle early.
 */
namespace Saltwing.Game.Tests;

public sealed class DogfightTests
{
    [Fact]
    public void ASwarmFightsInsideItsArea()
    {
        using var battle = new BattleStage(seed: 2);
        var planes = new List<UnitWrap>();
        for (int i = 0; i < 8; i++)
        {
            // The teams start 5500 apart and face each other. Red gets grades 1 to 6 and Blue 21
            // to 23, repeated over eight planes each.
            planes.Add(battle.AddPlane(1 + i % 6, Camps.Red, new Vector3(i * 300f - 1200f, 1200f, 3500f), 180f));
            planes.Add(battle.AddPlane(21 + i % 3, Camps.Blue, new Vector3(i * 300f - 1200f, 1200f, -2000f)));
        }
        int hits = 0, crashed = 0, missiles = 0, rounds = 0, evading = 0;
        Messenger.AddEventListener(Constant.UNIT_HP_DAMAGED, _ => hits++);
        // A plane that dies without the name of an attacker counts as flown into the ground.
        Messenger.AddEventListener(FightConst.UNIT_DEAD, unit => crashed += unit.unitAction.LastAttackerName == "" ? 1 : 0);
        Messenger.AddEventListener(Constant.AIMissileFire, () => missiles++);
        Messenger.AddEventListener(Constant.AICannonFire, () => rounds++);
        battle.Run(120f, () =>
        {
            // Destroyed planes stay in the list, so they must be filtered out before their pose is
            // read.
            foreach (UnitWrap plane in planes.Where(p => p.Exists()))
            {
                Vector3 place = plane.Object.Position;
                // A rotation is valid only while its quaternion has a length of about 1.
                Assert.True(Space.IsFinite(place) && MathF.Abs(plane.Object.Rotation.LengthSquared() - 1f) < 0.01f);
                Assert.True(MathF.Abs(place.X) < 8500f && MathF.Abs(place.Z) < 8500f && place.Y is > 0f and < 5500f, $"a plane is at {place}");
                // Adds one per plane and frame. With 50 frames a second, the limit of 50 is one
                // second of evasion by a single plane.
                evading += plane.Get<PlaneAICtrl>()!.data.manoeuvring ? 1 : 0;
            }
            return true;
        });
        Assert.True(hits >= 25 && missiles >= 20 && rounds >= 100, $"{hits} hits, {missiles} missiles, {rounds} rounds");
        Assert.True(crashed <= 1, $"{crashed} planes flew into the ground");
        Assert.True(evading > 50, "nobody evades missiles");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void ABeginnerBeatsTwoEasyPlanes(int seed)
    {
        using var battle = new BattleStage(seed);
        battle.AddPlayer(new Vector3(0f, 1000f, -5000f));
        battle.Run(1f);
        battle.AddPlane(1, Camps.Red, new Vector3(-300f, 1200f, -1500f), 180f);
        battle.AddPlane(1, Camps.Red, new Vector3(300f, 1200f, -1500f), 180f);
        var pilot = new ScriptedPilot(battle);
        battle.Run(120f, () =>
        {
            pilot.Fly();
            // Ends the run at a win or a loss. The two checks below then tell these apart from a
            // fight that is undecided after 120 s.
            return battle.Player.Exists() && FightUnitsInfo.Instance.EnemyUnitCount > 0;
        });
        Assert.True(battle.Player.Exists(), "the beginner was shot down");
        Assert.Equal(0, FightUnitsInfo.Instance.EnemyUnitCount);
    }

    /// <summary>Easy planes leave time to learn. Hard ones shoot down a player who only flies in circles.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(6, false)]
    public void GradesDecideHowDangerousPlanesAre(int grade, bool survives)
    {
        using var battle = new BattleStage(seed: 3);
        battle.AddPlayer(new Vector3(0f, 1000f, -5000f));
        // The stick stays at this lean for the whole fight, and the player never shoots.
        ScriptedPilot.TakeStick();
        ScriptedPilot.Lean(0.7f, 0f);
        battle.Run(1f);
        for (int i = 0; i < 4; i++)
            battle.AddPlane(grade, Camps.Red, new Vector3(i * 500f - 750f, 1200f, -1500f), 180f);
        battle.Run(90f, () => battle.Player.Exists());
        Assert.Equal(survives, battle.Player.Exists());
    }
}
