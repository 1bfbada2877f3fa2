namespace Saltwing.Engine.Ui;

/// <summary>What was copied last. A window shares it with all other programs.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
