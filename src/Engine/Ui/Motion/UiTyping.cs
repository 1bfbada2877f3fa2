namespace Saltwing.Engine.Ui;

/// <summary>Writes a text letter by letter.</summary>
public sealed class UiTyping(UiText text)
{
    double began;
    float pace;

    public bool Finished { get; private set; } = true;

    /// <summary>Begins anew with the text that is there now.</summary>
    public void Start(float secondsALetter = 0.03f)
    {
        (text.VisibleCharacters, began, pace) = (0, World.Current.Clock.RealTime, secondsALetter);
        Finished = text.Text.Length == 0;
        if (!Finished)
            UiObject.Root.Timers.Add(secondsALetter, 0, Next);
    }

    /// <summary>Shows the rest at once.</summary>
    public void Finish()
    {
        Finished = true;
        text.VisibleCharacters = -1;
        UiObject.Root.Timers.Remove(Next);
    }

    void Next()
    {
        // a slow machine draws several letters at once, and ends with the others
        text.VisibleCharacters = (int)MathF.Round((float)(World.Current.Clock.RealTime - began) / pace);
        if (text.Disposed || text.VisibleCharacters >= text.Text.Length)
            Finish();
    }
}
