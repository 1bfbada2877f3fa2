/*
 * Checks when the hints of display.Logic.lessons appear and which text they show. The constructor
 * switches the lessons on and runs for each test case, because xUnit makes a new instance for each
 * one. A test then places an enemy relative to the player, lets the battle run and looks at
 * lessonGroup and lessonText. Hears waits until a hint shows up. Tests in which the enemy has to
 * keep its distance use their own callback and put it back in front of the player at each step.
 */
namespace Saltwing.Game.Tests;

/// <summary>Hints for new players who fly towards an enemy, or past one.</summary>
public sealed class FirstStepsTests : IDisposable
{
    /// <summary>
    /// Texts are compared by their endings. The cannon and missile hints are translated with an
    /// empty key name and lose their first two characters, so that the rest fits whichever key the
    /// hint names.
    /// </summary>
    static readonly string catchUp = I18n.Translate("battle/lesson/boost", "Shift"), dive = I18n.Translate("battle/lesson/below"),
        fire = I18n.Translate("battle/lesson/cannon", "")[2..], launch = I18n.Translate("battle/lesson/missile", "")[2..];

    readonly DisplayStage display = new();

    public FirstStepsTests()
    {
        display.Logic.lessons!.Enabled = true;
        // Hold also releases the key and runs one more frame, so a test starts with D up. The
        // player has turned by then, which is why enemies are placed along his Forward and not
        // along a fixed axis.
        display.Hold(Key.D, 2f);
    }

    public void Dispose() => display.Dispose();

    [Theory]
    [InlineData(true, 2500f, false, false, true)]
    [InlineData(true, 2500f, true, false, false)]
    [InlineData(true, -2500f, false, false, false)]
    [InlineData(true, 2500f, false, true, false)]
    [InlineData(false, 2500f, false, false, false)]
    public void OnlyPlanesThatFlyAheadAreCaughtUpWith(bool plane, float ahead, bool comes, bool turns, bool told)
    {
        SceneObject player = display.Battle.Player;
        Vector3 place = player.Position + player.Forward * ahead;
        // An enemy that comes looks against the player's direction; otherwise it has the same
        // rotation as the player and counts as flying ahead of him. The last case puts a building
        // on the ground instead of a plane.
        if (plane)
            display.Battle.AddStill(3, Camps.Red, place).Object.Rotation = comes ? Space.Look(-player.Forward) : player.Rotation;
        else
            AddStore(place);
        // The key stays down for the whole wait, so with turns set the player is steering all the
        // time the hint could appear.
        display.Battle.World.Input.Set(Key.D, turns);
        // Only the last ten characters have to match, so the translation must have at least that
        // many.
        Assert.Equal(told, Hears(3f, catchUp[^10..]));
    }

    /// <summary>The player cannot fire at an enemy behind him, so the hint would be useless.</summary>
    [Theory]
    [InlineData(600f, true)]
    [InlineData(-600f, false)]
    public void TheCannonIsExplainedBeforeAnEnemy(float ahead, bool told)
    {
        SceneObject player = display.Battle.Player;
        UnitWrap enemy = display.Battle.AddStill(3, Camps.Red, player.Position + player.Forward * ahead);
        // Both cannon tests set cantLock; the missile tests leave the type as it is.
        enemy.targetManager!.targetType = MisTgtType.cantLock;
        bool heard = false;
        display.Battle.Run(3f, () =>
        {
            // The player flies on, so the enemy is put back at each step. Otherwise the distance
            // under test, 600 ahead or behind, would change within the three seconds.
            enemy.Object.Position = player.Position + player.Forward * ahead;
            // Once true, this stays true, so a hint that appears only for a part of the time
            // counts as well.
            heard |= display.Page.lessonGroup.Visible && display.Page.lessonText.Text.EndsWith(fire, StringComparison.Ordinal);
            return true;
        });
        Assert.Equal(told, heard);
    }

    /// <summary>A player who circles around a target far below never gets closer to it.</summary>
    [Theory]
    [InlineData(1900f, true)]
    [InlineData(600f, false)]
    public void ANewcomerWhoCirclesHighAboveHisTargetIsToldToDive(float height, bool told)
    {
        SceneObject player = display.Battle.Player;
        player.Position = new Vector3(0f, height, -5000f);
        // AddStore sets the height to 0, so the building stands straight below the player and
        // height is the whole distance between them.
        AddStore(player.Position);
        display.Battle.World.Input.Set(Key.D, true);
        Assert.Equal(told, Hears(9f, dive));
    }

    /// <summary>A visible hint changes when the player takes another device.</summary>
    [Fact]
    public void AHintNamesTheKeyOfWhateverSteersNow()
    {
        SceneObject player = display.Battle.Player;
        display.Battle.AddStill(3, Camps.Red, player.Position + player.Forward * 700f).targetManager!.targetType = MisTgtType.cantLock;
        // Hears stops at the first sight of the hint, so it is still on the screen when the stick
        // of the pad moves next.
        Assert.True(Hears(2f, fire));
        display.Input.Set(PadAxis.LeftX, 1f);
        display.Battle.Run(0.1f);
        // Here the whole text is compared, because the name of the key is what has to change.
        Assert.Equal(I18n.Translate("battle/lesson/cannon", "RT"), display.Page.lessonText.Text);
    }

    /// <summary>Players do not read two texts at once.</summary>
    [Fact]
    public void HintsWaitForWhatTheMissionAsks()
    {
        SceneObject player = display.Battle.Player;
        display.Battle.AddStill(3, Camps.Red, player.Position + player.Forward * 2500f);
        Messenger.Tell(new DropLesson(DropStep.LookDown));
        // Each text ends with an empty one, so this asks whether any hint at all is visible.
        Assert.False(Hears(1f, ""));
        Messenger.Tell(new DropLesson(DropStep.Nothing));
        Assert.True(Hears(1f, ""));
    }

    /// <summary>A hint that is hidden again after a moment can't be read, and only distracts.</summary>
    [Fact]
    public void HintsDoNotFlashBetweenTwoWarnings()
    {
        SceneObject player = display.Battle.Player;
        display.Battle.AddStill(3, Camps.Red, player.Position + player.Forward * 2500f);
        for (int warning = 0; warning < 3; warning++)
        {
            Messenger.Tell(new DropLesson(DropStep.LookDown));
            display.Battle.Run(0.5f);
            Messenger.Tell(new DropLesson(DropStep.Nothing));
            // The pause between two warnings lasts 0.4 seconds, which must be too short for a hint
            // to start.
            Assert.False(Hears(0.4f, ""));
        }
        // No warning follows the last one, so the hint has to come between 0.4 and 1.4 seconds
        // after it.
        Assert.True(Hears(1f, ""));
    }

    /// <summary>In the first mission, many missiles are launched while a warning is shown.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void WhoHasLaunchedAMissileDuringAWarningIsNotToldHow(bool launches, bool told)
    {
        SceneObject player = display.Battle.Player;
        UnitWrap enemy = display.Battle.AddStill(3, Camps.Red, player.Position + player.Forward * 1200f);
        void Fly(float seconds) => display.Battle.Run(seconds, () =>
        {
            enemy.Object.Position = player.Position + player.Forward * 1200f;
            return true;
        });
        Messenger.Tell(new DropLesson(DropStep.LookDown));
        Fly(4f);
        // The missile is launched while the warning still hides the hints, so the lesson must
        // notice it without having been shown.
        if (launches)
            display.Hold(Key.E, 0.1f);
        Messenger.Tell(new DropLesson(DropStep.Nothing));
        Fly(1f);
        // Only the state at the end of the last second counts here, not a hint that came and went.
        Assert.Equal(told, display.Page.lessonGroup.Visible && display.Page.lessonText.Text.EndsWith(launch, StringComparison.Ordinal));
    }

    /// <summary>The right mouse button launches missiles only while the pilot looks ahead.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void WhoLooksDownIsNotToldToLaunchAMissile(bool looksDown, bool told)
    {
        SceneObject player = display.Battle.Player;
        UnitWrap enemy = display.Battle.AddStill(3, Camps.Red, player.Position + player.Forward * 1200f);
        // This has to be sent before the battle runs, or the hint could appear before the pilot
        // looks down.
        Messenger.BroadcastEvent(Constant.LOCK_CAMERA, looksDown);
        bool heard = false;
        display.Battle.Run(5f, () =>
        {
            enemy.Object.Position = player.Position + player.Forward * 1200f;
            heard |= display.Page.lessonGroup.Visible && display.Page.lessonText.Text.EndsWith(launch, StringComparison.Ordinal);
            return true;
        });
        Assert.Equal(told, heard);
    }

    /// <summary>
    /// Runs the battle until a visible hint ends with the text, or until the time is up. The
    /// callback returns false to stop the run, so the last value of heard is true exactly if a hint
    /// was found.
    /// </summary>
    bool Hears(float seconds, string text)
    {
        bool heard = false;
        FightPage.FighterMainFrame page = display.Page;
        display.Battle.Run(seconds, () => !(heard = page.lessonGroup.Visible && page.lessonText.Text.EndsWith(text, StringComparison.Ordinal)));
        return heard;
    }

    /// <summary>
    /// Puts a red building on the ground below the place; the height that is passed in is ignored.
    /// </summary>
    static void AddStore(Vector3 place) => UnitsCreator.CreateUnit(new UnitCreateInfo
    {
        specificType = UnitSpecificType.Building, grade = 1, camp = Camps.Red, position = place with { Y = 0f },
    });
}
