using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>A battle with the player in the air. The test provides the player's input.</summary>
sealed class DisplayStage : IDisposable
{
    /// <param name="watched">also creates things that are only visible and have no other effect</param>
    public DisplayStage(bool watched = false)
    {
        Battle = new BattleStage();
        Battle.World.View.Watched = watched;
        Battle.AddPlayer(new Vector3(0f, 1500f, -3000f));
        Battle.Run(2f);
        Assert.True(Logic.controls!.Flying, "the player does not get the controls");
    }

    public BattleStage Battle { get; }

    public FightMainPageLogic Logic => FightMainPageLogic.Instance;

    public FightPage.FighterMainFrame Page => Logic.page!;

    public Input Input => Battle.World.Input;

    public static UiRoot Root => UiObject.Root;

    public void Hold(Key key, float seconds)
    {
        Input.Set(key, true);
        Battle.Run(seconds);
        Input.Set(key, false);
        Battle.Run(BattleStage.Frame);
    }

    public void Tap(Key key) => Hold(key, BattleStage.Frame);

    public void Dispose() => Battle.Dispose();
}
