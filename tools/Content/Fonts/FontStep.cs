namespace Saltwing.Content.Fonts;

/// <summary>Copies the fonts of the interface together with their licence, which must stay beside them.</summary>
sealed class FontStep : IContentStep
{
    public string Name => "fonts";

    public IEnumerable<string> Inputs(ContentFolder content) => [.. content.Files("fonts", "*.ttf"), .. content.Files("fonts", "*.txt")];

    public void Run(StepRun run)
    {
        foreach (string file in Inputs(run.Content))
            run.Write("fonts/" + Path.GetFileName(file), File.ReadAllBytes(file));
    }
}
