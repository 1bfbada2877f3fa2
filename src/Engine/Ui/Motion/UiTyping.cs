namespace Saltwing.Engine.Ui;

/// <summary>Writes a text letter by letter.</summary>
public sealed class UiTyping(UiText text, float secondsALetter = 0.03f)
{
    double began;

    public bool Finished { get; private set; } = true;

    /// <summary>Begins anew with the text that is there now.</summary>
    public void Start()
    {
        (text.VisibleCharacters, began) = (0, World.Current.Clock.RealTime);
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
        text.VisibleCharacters = (int)MathF.Round((float)(World.Current.Clock.RealTime - began) / secondsALetter);
        if (text.Disposed || text.VisibleCharacters >= text.Text.Length)
            Finish();
    }
}
