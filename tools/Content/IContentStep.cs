namespace Saltwing.Content;

/// <summary>
/// Turns one kind of content into assets. Classes that implement this are found by reflection and need a constructor without arguments. A step runs again only
/// when its code or one of its inputs has changed. Steps run in parallel and must not depend on each other.
/// </summary>
public interface IContentStep
{
    /// <summary>Name of the step for `--only`.</summary>
    string Name { get; }

    /// <summary>Types whose assemblies affect the assets, besides the step's own assembly.</summary>
    IEnumerable<Type> Code => [];

    /// <summary>Full paths of the files that the step reads; `content.Files("tables", "*.json")` finds them.</summary>
    IEnumerable<string> Inputs(ContentFolder content);

    void Run(StepRun run);
}
