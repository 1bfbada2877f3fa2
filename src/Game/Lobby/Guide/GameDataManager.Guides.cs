using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public static partial class GameDataManager
{
    const float AfterWords = 18f;

    /// <summary>Shows a pointing hand if the player has reached this step of a guide, which the settings remember.</summary>
    public static UiComponent? ShowGuideOnce(Setting<int> reached, int step, UiComponent parent, Callback? shown = null)
    {
        if (reached.Value != step)
            return null;
        Basics.HandCom hand = Basics.HandCom.CreateInstance();
        parent.AddChild(hand);
        // the text of a button is in its middle or on its left, so the hand goes to the right
        hand.Position = new(MathF.Max(parent.Width / 2f + AfterWords, parent.Width - hand.Width), (parent.Height - hand.Height) / 2f);
        hand.Touchable = false;
        shown?.Invoke();
        return hand;
    }
}
