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
        // words stand in the middle or on the left
        hand.Position = new(MathF.Max(parent.Width / 2f + AfterWords, parent.Width - hand.Width), (parent.Height - hand.Height) / 2f);
        hand.Touchable = false;
        shown?.Invoke();
        return hand;
    }
}
