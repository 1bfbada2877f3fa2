using System.Diagnostics;

namespace Saltwing.Content;

/// <summary>Runs the steps whose inputs or code have changed, then writes the catalogue of all assets.</summary>
public sealed class ContentBuild
{
    readonly ContentFolder content;
    readonly AssetFolder assets;
    readonly string records;
    readonly TextWriter output;

    /// <param name="root">the folder that contains `content`; `build` is created in it</param>
    public ContentBuild(string root, TextWriter output)
    {
        content = new ContentFolder(root);
        assets = new AssetFolder(content.Root);
        records = Path.Combine(content.Root, "build", "content");
        this.output = TextWriter.Synchronized(output);
    }

    /// <summary>All steps of this program, found by reflection.</summary>
    public static IReadOnlyList<IContentStep> AllSteps() =>
    [
        .. typeof(ContentBuild).Assembly.GetTypes()
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IContentStep)))
            .Select(type => (IContentStep)Activator.CreateInstance(type)!)
            .OrderBy(step => step.Name, StringComparer.Ordinal)
    ];

    /// <returns>false when a step failed; its errors are then on the output and the old catalogue is kept</returns>
    public bool Run(IReadOnlyList<IContentStep> all, IReadOnlyCollection<string>? only = null)
    {
        Directory.CreateDirectory(records);
        using FileStream turn = WaitForTurn();
        List<IContentStep> chosen = all.Where(step => only is null || only.Contains(step.Name)).ToList();
        var good = new bool[chosen.Count];
        Parallel.For(0, chosen.Count, i => good[i] = RunStep(chosen[i]));
        if (good.Contains(false)) return false;

        List<Asset> made = all.SelectMany(step => StepRecord.Read(RecordOf(step))?.Assets ?? []).ToList();
        if (made.GroupBy(asset => asset.Path).FirstOrDefault(same => same.Count() > 1) is { } twice)
        {
            output.WriteLine($"{twice.Key}: made by two steps");
            return false;
        }
        assets.WriteCatalogue(made);
        return true;
    }

    string RecordOf(IContentStep step) => Path.Combine(records, step.Name + ".txt");

    bool RunStep(IContentStep step)
    {
        Stopwatch clock = Stopwatch.StartNew();
        string code = Fingerprint.OfCode([step.GetType(), .. step.Code]);
        string source = Fingerprint.Of([code, .. step.Inputs(content).Select(file => content.Short(file) + " " + Fingerprint.Of(File.ReadAllBytes(file)))]);
        string file = RecordOf(step);
        StepRecord? last = StepRecord.Read(file);
        if (last?.Source == source && last.Assets.All(assets.Has)) return true;

        // Slow assets depend only on the code that makes them, not on every change to this program.
        var run = new StepRun(content, assets, last, step.Code.Any() ? Fingerprint.OfCode(step.Code) : code);
        try
        {
            step.Run(run);
        }
        catch (Exception e)
        {
            run.Error(content.At(), 0, $"step {step.Name} broke off: {e}");
        }
        foreach (ContentError? error in run.Errors.OrderBy(error => error.File, StringComparer.Ordinal).ThenBy(error => error.Line)) output.WriteLine(error);
        if (run.Errors.Count > 0) return false;

        // The record is deleted first, so that the step runs again if the build is interrupted here.
        File.Delete(file);
        var record = new StepRecord(source, run.Made);
        foreach (Asset? asset in record.Assets) assets.Write(asset);
        foreach (Asset? old in last?.Assets ?? []) if (record.Find(old.Path) is null) assets.Delete(old);
        record.Write(file);
        output.WriteLine($"{step.Name}: {record.Assets.Count} assets in {clock.Elapsed.TotalSeconds:0.0} s");
        return true;
    }

    /// <summary>Locks the build folder. A second build of the same folder waits here for the first one.</summary>
    FileStream WaitForTurn()
    {
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(records, "turn"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Sleep(100);
            }
        }
    }
}
