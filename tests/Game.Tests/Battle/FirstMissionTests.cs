using qxmsg;

namespace Saltwing.Game.Tests;

/// <summary>The first battle of a player who does not know the controls.</summary>
public sealed class FirstMissionTests
{
    /// <summary>
    /// The simulated player flies well, but only uses controls that a hint has explained. This must be enough to win the first wave, with enough time to read.
    /// </summary>
    [Fact]
    public void TheFirstMissionExplainsItself()
    {
        using var stage = new GameStage();
        // the player comes from the menu with a gamepad
        stage.World.Input.Set(PadButton.South, true);
        stage.Run(0.1f);
        stage.World.Input.Set(PadButton.South, false);
        BasicPlaneProxy.Instance.curEquipedPlaneData = new MSG_QX_PLANE_CFG_DATA_R { nPlaneId = 1012, nMisId = 2001, nCanId = 3001 };
        Assert.True(PreFightInfo.Instance.SetGameData("10001"));
        SceneMgr.EnterFightScene();
        stage.Until(static () => PlayerPlaneGenReady.PilotFlies, 90f);

        FightPage.FighterMainFrame page = FightMainPageLogic.Instance.page!;
        Clock clock = stage.World.Clock;
        var read = new List<string>();
        string shown = "";
        double since = 0;
        int kills = 0;
        Messenger.AddEventListener(FightConst.UNIT_DEAD_CAMP, wasRed => kills += wasRed ? 1 : 0);
        var pilot = new Pilot(Skill.Able);
        PilotOrders before = default;
        stage.Until(() =>
        {
            string now = page.lessonGroup.Visible ? page.lessonText.Text : "";
            if (now != shown)
            {
                bool warned = page.areaWarning.Visible || page.missileWarning.Visible || page.smallInfoGroup.Visible;
                Assert.True(shown.Length == 0 || warned || clock.Time - since > 2.9, $"\"{shown}\" stood for {clock.Time - since:0.0} s");
                (shown, since) = (now, clock.Time);
                if (now.Length > 0)
                    read.Add(now);
            }
            if (FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is not { playerControl: not null } plane)
                return false;
            // the plane is repaired all the time, because only the hints are tested
            plane.planeProperty.Hp = plane.planeProperty.MaxHp;
            PilotOrders wanted = pilot.Decide(plane, before);
            Press(stage.World.Input, wanted, before, read);
            before = wanted;
            return kills >= 8;
        }, 400f);
        Assert.Equal(Hint("steerPad"), read[0]);
        Assert.Contains(Hint("cannon", "RT"), read);
        Assert.Contains(Hint("missile", "LT"), read);
    }

    static string Hint(string name, string key = "") => I18n.Translate("battle/lesson/" + name, key);

    static void Press(Input input, in PilotOrders wanted, in PilotOrders before, List<string> read)
    {
        input.Set(PadAxis.LeftX, wanted.Stick.X);
        input.Set(PadAxis.LeftY, -wanted.Stick.Y);
        input.Set(PadButton.RightTrigger, wanted.Cannon && read.Contains(Hint("cannon", "RT")));
        input.Set(PadButton.LeftTrigger, wanted.Missiles != before.Missiles && read.Contains(Hint("missile", "LT")));
        input.Set(PadButton.RightShoulder, wanted.Speed == SpeedCtrlType.up && read.Contains(Hint("boost", "RB")));
        input.Set(PadButton.LeftShoulder, wanted.Speed == SpeedCtrlType.down && read.Contains(Hint("slow", "LB")));
    }
}
