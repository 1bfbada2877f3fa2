using System.Reflection;

namespace Saltwing.Content.Fonts;

/// <summary>Takes the four weights of Inter that the interface is set in out of the package that ships them.</summary>
sealed class FontStep : IContentStep
{
    static readonly string[] Weights = ["Inter-Regular.ttf", "Inter-Medium.ttf", "Inter-SemiBold.ttf", "Inter-Bold.ttf"];

    public string Name => "fonts";

    /// <summary>The project file fetches the package and leaves its place here.</summary>
    static string Package => typeof(FontStep).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(mark => mark.Key == "Inter").Value!;

    public IEnumerable<string> Inputs(ContentFolder content) => [Package];

    public void Run(StepRun run)
    {
        var files = ResourceBlob.Read(Package);
        foreach (string weight in Weights)
        {
            if (files.TryGetValue(weight, out var bytes)) run.Write("fonts/" + weight, bytes);
            else run.Error(Package, 0, $"the package has no {weight}");
        }
    }
}
