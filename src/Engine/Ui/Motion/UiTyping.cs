namespace Saltwing.Engine.Ui;

/// <summary>Shows a text letter by letter.</summary>
public sealed class UiTyping(UiText text)
{
    double began;
    float pace;

    public bool Finished { get; private set; } = true;

    /// <summary>Starts again with the current text.</summary>
    public void Start(float secondsALetter = 0.03f)
    {
        (text.VisibleCharacters, began, pace) = (0, World.Current.Clock.RealTime, secondsALetter);
        Finished = text.Text.Length == 0;
        if (!Finished)
            UiObject.Root.Timers.Add(secondsALetter, 0, Next);
    }

    /// <summary>Shows the whole text at once.</summary>
    public void Finish()
    {
        Finished = true;
        text.VisibleCharacters = -1;
        UiObject.Root.Timers.Remove(Next);
    }

    void Next()
    {
        // based on the time, so that a slow computer shows several letters at once and finishes at the same time
        text.VisibleCharacters = (int)MathF.Round((float)(World.Current.Clock.RealTime - began) / pace);
        if (text.Disposed || text.VisibleCharacters >= text.Text.Length)
            Finish();
    }
}
