namespace Saltwing.Content;

/// <summary>
/// Turns one kind of content into assets. A class that implements this is found by itself; it needs a constructor without arguments.
/// It runs again only when its code or one of its inputs has changed. Steps run side by side and know nothing of one another.
/// </summary>
public interface IContentStep
{
    /// <summary>The word after `--only`.</summary>
    string Name { get; }

    /// <summary>Types from each assembly whose code shapes the assets, besides the step's own.</summary>
    IEnumerable<Type> Code => [];

    /// <summary>Full paths of the files that the step reads; `content.Files("tables", "*.json")` finds them.</summary>
    IEnumerable<string> Inputs(ContentFolder content);

    void Run(StepRun run);
}
