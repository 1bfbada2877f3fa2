using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public static partial class GameDataManager
{
    const float AfterWords = 18f;

    /// <summary>Points at something while the player stands at this step of a guide, which the settings remember.</summary>
    public static UiComponent? ShowGuideOnce(Setting<int> reached, int step, UiComponent parent, Callback? shown = null)
    {
        if (reached.Value != step)
            return null;
        Basics.HandCom hand = Basics.HandCom.CreateInstance();
        parent.AddChild(hand);
        // from the middle on: words stand there or on the left
        hand.Position = parent.Size / 2f + new Vector2(AfterWords, -hand.Height / 2f);
        hand.Touchable = false;
        shown?.Invoke();
        return hand;
    }
}
