using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Guides a player once from the menu to the first new paint, one step per screen. The settings remember the step.</summary>
static class HangarGuide
{
    public const int Loadouts = 1, Plane = 2, Paint = 3, Wear = 4;

    static Setting<int> Reached => Settings.HangarGuideStep.Of(GameDataManager.basicPlayerInfo.UserIdText);

    public static void Begin()
    {
        if (IsAt(0))
            Reached.Value = Loadouts;
    }

    public static bool IsAt(int step) => Reached.Value == step;

    public static UiComponent? Show(int step, UiComponent at) => GameDataManager.ShowGuideOnce(Reached, step, at);

    public static void Pass(int step)
    {
        if (IsAt(step))
            Reached.Value = step + 1;
    }
}
