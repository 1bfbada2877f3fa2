namespace Saltwing.Engine.Ui;

/// <summary>A component with a title and an icon. They are shown by the children of these names, or drawn by the look.</summary>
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

    /// <summary>Address of a picture, or icon:NAME for a line icon.</summary>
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

    /// <summary>Name of the line icon, or null when the icon is a picture.</summary>
    internal string? LineDrawing { get; private set; }

    /// <summary>Name of a line icon with the same meaning as the title, for looks with little room.</summary>
    public string TitleDrawing { get; set; } = "";

    /// <summary>Colour of the title. Null: that of the look.</summary>
    public Colour? TitleColour { get; set; }

    /// <summary>Style of the title. Null: that of the look.</summary>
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
        // the texts of the layout apply unless code has already set others
        if (title.Length == 0 && GetChild("title") is UiText { Text: var text })
            title = text;
        if (icon.Length == 0 && GetChild("icon") is IPicture { Url: var url })
            Icon = url;
        ShowTitle();
    }
}

/// <summary>A titled component that is not a button, such as a caption or a window frame.</summary>
public class UiLabel : UiTitled;
