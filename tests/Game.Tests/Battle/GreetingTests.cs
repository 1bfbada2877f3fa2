/*
 * Puts one plane, built from a row of the story data, into a battle that also holds the mission
 * film, then samples its roll for nine seconds and counts the swings.
 */
namespace Saltwing.Game.Tests;

public sealed class GreetingTests
{
    /// <summary>The player is told to spare the black planes that wave, so exactly the friendly ones must wave.</summary>
    [Theory]
    [InlineData(13013, true)]
    [InlineData(13011, false)]
    public void OnlyBlackPlanesThatAreFriendsWave(int row, bool waves)
    {
        using var battle = new BattleStage(terrain: TerrainNames.Map_Gobi_Night);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(0.5f);
        new SceneObject("Film").Add(MissionFilm.Of(Mission13Film.Mission)!);
        var order = new UnitCreateInfo { position = new Vector3(3000f, 1500f, 3000f) };
        SceneObject plane = FightUnitsInfo.Instance.CreateOnDate(order, MapStroyCombatMgr.Instance.GetById(row))!;
        SceneObject body = plane.Find(PlaneAICtrl.BankPivot)!;
        int swings = 0;
        float last = 0f;
        for (int i = 0; i < 90; i++)
        {
            battle.Run(0.1f);
            float lean = Smooth.DeltaAngle(0f, body.LocalEulerAngles.Z);
            // A swing counts only beyond 20° and on the other side from the last one counted:
            // leans of 25, 30 and −22 make two.
            if (MathF.Abs(lean) > 20f && lean * last <= 0f)
                (swings, last) = (swings + 1, lean);
        }
        Assert.True(waves ? swings >= 4 : swings <= 3, $"{swings} swings");
    }
}
