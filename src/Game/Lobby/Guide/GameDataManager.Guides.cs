using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public static partial class GameDataManager
{
    /// <summary>Points at something while the player stands at this step of a guide, which the settings remember.</summary>
    public static UiComponent? ShowGuideOnce(Setting<int> reached, int step, UiComponent parent, Callback? shown = null)
    {
        if (reached.Value != step)
            return null;
        Basics.HandCom hand = Basics.HandCom.CreateInstance();
        parent.AddChild(hand);
        hand.Position = (parent.Size - hand.Size) / 2f;
        hand.Touchable = false;
        shown?.Invoke();
        return hand;
    }
}
