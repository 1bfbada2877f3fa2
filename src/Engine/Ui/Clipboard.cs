namespace Saltwing.Engine.Ui;

/// <summary>The copied text. A window shares it with other programs.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
