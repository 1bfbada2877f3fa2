using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A text field. When it gets the focus, its text is selected, so typing replaces it. The first click keeps the selection, the next one
/// places the caret.</summary>
public sealed class UiTextInput : UiText
{
    const float Margin = 12f;

    int caret;
    bool chosen, clicked;

    /// <summary>Part of a long text that lies beyond the left edge.</summary>
    float shift;
    UiListeners? submitted;

    /// <summary>Raised when the player presses Enter.</summary>
    public UiListeners OnSubmit => submitted ??= new(this);

    /// <summary>Text shown while the field is empty.</summary>
    public string Prompt { get; set; } = "";

    /// <summary>Greatest number of characters; 0: no limit.</summary>
    public int MaxLength { get; set; }

    public int Caret
    {
        get => Math.Min(caret, Text.Length);
        set
        {
            int at = Math.Clamp(value, 0, Text.Length);
            // rare characters consist of two chars, and the caret never stands between them
            if (at > 0 && at < Text.Length && char.IsSurrogatePair(Text[at - 1], Text[at]))
                at += at > caret ? 1 : -1;
            (caret, chosen) = (at, false);
        }
    }

    public override bool Focusable => true;

    public override string Text
    {
        get => base.Text;
        set
        {
            base.Text = value;
            caret = base.Text.Length;
            Found();
        }
    }

    protected override bool IsSolid => true;

    /// <summary>Inserts typed or pasted text.</summary>
    public void Type(string typed)
    {
        if (Greyed)
            return;
        typed = string.Concat(typed.Where(c => !char.IsControl(c)));
        if (typed.Length == 0)
            return;
        (string before, string after) = chosen ? ("", "") : (Text[..Caret], Text[Caret..]);
        // an accent may go onto the letter before the caret, also in a field that is full
        string now = Accents.Join(before + typed);
        if (MaxLength > 0)
            now = now[..Math.Min(now.Length, Math.Max(before.Length, MaxLength - after.Length))];
        if (now.Length > 0 && char.IsHighSurrogate(now[^1]))
            now = now[..^1];
        base.Text = now + after;
        Caret = now.Length;
    }

    protected internal override void FocusChanged(bool focused)
    {
        base.FocusChanged(focused);
        Found();
    }

    protected internal override void TouchBegan(UiEvent e)
    {
        base.TouchBegan(e);
        Root.Focus(this);
        bool first = !clicked;
        clicked = true;
        if (first && chosen)
            return;
        float x = RootToLocal(e.Position).X - Margin + shift;
        int at = 0;
        while (at < Text.Length && WidthTo(at + 1) - (WidthTo(at + 1) - WidthTo(at)) / 2 < x)
            at++;
        Caret = at;
    }

    protected internal override void KeyPressed(UiEvent e)
    {
        bool own = true;
        switch (e.Key)
        {
            // at the ends of the text, the arrow keys move the focus
            case UiKey.Left when chosen || Caret > 0: Caret--; break;
            case UiKey.Right when chosen || Caret < Text.Length: Caret++; break;
            case UiKey.Home: Caret = 0; break;
            case UiKey.End: Caret = Text.Length; break;
            case UiKey.Erase or UiKey.Delete when chosen: Remove(0, Text.Length); break;
            case UiKey.Erase when Caret > 0: Erase(-1); break;
            case UiKey.Delete when Caret < Text.Length: Erase(1); break;
            case UiKey.All: ChooseAll(); break;
            case UiKey.Paste: Type(Root.Clipboard.Text); break;
            case UiKey.Copy: Root.Clipboard.Text = Text; break;
            case UiKey.Enter: submitted?.Fire(); break;
            // in a text field, the space bar must not press a button
            case UiKey.Accept or UiKey.Erase or UiKey.Delete: break;
            default: own = false; break;
        }
        if (own)
            e.StopPropagation();
    }

    protected internal override void Draw(Canvas canvas)
    {
        Looks.Draw(this, canvas);
        bool empty = Text.Length == 0;
        TextStyle style = Style with { Colour = empty ? Palette.Text3 : Style.Colour };
        float baseline = (Height + Root.Measure.CapHeight(style.Size, style.Weight)) / 2;
        float room = Width - 2 * Margin;
        // shows that the text has reached its greatest length
        if (HasFocus && MaxLength > 0 && Text.Length >= MaxLength)
        {
            string full = $"{Text.Length} / {MaxLength}";
            float wide = Root.Measure.Width(full, style.Size, style.Weight, style.EqualDigits);
            canvas.Text(full, new Vector2(Width - Margin - wide, baseline), style with { Colour = Palette.Warning });
            room -= wide + Margin;
        }
        // scroll a long text only as far as the caret needs, so that it stays where the player has clicked
        float before = WidthTo(Caret);
        shift = MathF.Max(MathF.Max(0f, before - room), MathF.Min(shift, MathF.Min(before, WidthTo(Text.Length) - room)));
        canvas.Save();
        canvas.Clip(new Rect(Margin - 2, 0, room + 4, Height));
        if (chosen)
            canvas.Line([new Vector2(Margin - shift, Height / 2), new Vector2(Margin - shift + WidthTo(Text.Length), Height / 2)], style.Size * 1.5f,
                Palette.Accent.Fade(0.35f));
        canvas.Text(empty && !HasFocus ? Prompt : Shown, new Vector2(Margin - shift, baseline), style);
        if (HasFocus && !chosen && (World.Current.Clock.RealTime % 1.0) < 0.6)
        {
            float x = Margin - shift + WidthTo(Caret);
            canvas.Line([new Vector2(x, Height / 2 - style.Size * 0.6f), new Vector2(x, Height / 2 + style.Size * 0.6f)], 1.5f, Palette.Accent);
        }
        canvas.Restore();
    }

    void Found()
    {
        clicked = false;
        ChooseAll();
    }

    void ChooseAll() => chosen = HasFocus && Text.Length > 0;

    float WidthTo(int index) => Root.Measure.Width(Shown.AsSpan(0, index), Style.Size, Style.Weight, Style.EqualDigits);

    /// <param name="way">−1 for the character before the caret, 1 for the one after it</param>
    void Erase(int way)
    {
        int from = Caret;
        Caret += way;
        Remove(Math.Min(from, Caret), Math.Abs(Caret - from));
    }

    void Remove(int at, int length)
    {
        base.Text = Text.Remove(at, length);
        Caret = at;
    }
}
