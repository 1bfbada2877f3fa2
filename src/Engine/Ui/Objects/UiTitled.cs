namespace Saltwing.Engine.Ui;

/// <summary>A component with a title and an icon: in its children of these names when it has them, else its look draws
/// them.</summary>
public abstract class UiTitled : UiComponent
{
    string title = "", icon = "";

    /// <summary>True when the look must draw the title, because no child shows it.</summary>
    internal bool DrawsTitle { get; private set; } = true;

    internal bool DrawsIcon { get; private set; } = true;

    public string Title
    {
        get => title;
        set
        {
            title = value ?? "";
            ShowTitle();
        }
    }

    /// <summary>Address of a picture, or icon:NAME for a line drawing.</summary>
    public string Icon
    {
        get => icon;
        set
        {
            icon = value ?? "";
            LineDrawing = icon.StartsWith("icon:") ? icon[5..] : null;
            ShowTitle();
        }
    }

    /// <summary>The name of the icon when it is a line drawing.</summary>
    internal string? LineDrawing { get; private set; }

    /// <summary>The name of a line drawing that says the same as the title, for looks with little room.</summary>
    public string TitleDrawing { get; set; } = "";

    /// <summary>None: the look's own colour.</summary>
    public Colour? TitleColour { get; set; }

    /// <summary>None: the look's own.</summary>
    public TextStyle? TitleStyle { get; set; }

    protected void ShowTitle()
    {
        if (GetChild("title") is { } text)
        {
            DrawsTitle = false;
            if (text is UiText t)
                t.Text = title;
            else if (text is UiTitled inner)
                inner.Title = title;
        }
        if (GetChild("icon") is { } picture)
        {
            DrawsIcon = false;
            if (picture is IPicture image)
                image.Url = icon;
            else if (picture is UiTitled inner)
                inner.Icon = icon;
        }
    }

    protected internal override void ConstructFromXml()
    {
        // texts of the layout stay unless something was set already
        if (title.Length == 0 && GetChild("title") is UiText { Text: var text })
            title = text;
        if (icon.Length == 0 && GetChild("icon") is IPicture { Url: var url })
            Icon = url;
        ShowTitle();
    }
}

/// <summary>A titled component that is no button: a caption, a window frame.</summary>
public class UiLabel : UiTitled;
