using System.Text.Json.Nodes;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.Content.Interface;

/// <summary>Packs the layouts into one description per package. Every component is created once, to find faults.</summary>
sealed class InterfaceStep : IContentStep
{
    const string Names = "components.json";

    /// <summary>Package with screens for developers, which are not translated.</summary>
    const string ForDevelopers = "DevPage";

    public string Name => "interface";

    public IEnumerable<Type> Code => [typeof(UiPackages)];

    public IEnumerable<string> Inputs(ContentFolder content) => [content.At("ui", Names), Texts(content), .. content.Files("ui", "*.ui")];

    public void Run(StepRun run)
    {
        List<IGrouping<string, string>> packages = run.Content.Files("ui", "*.ui").GroupBy(file => Path.GetFileName(Path.GetDirectoryName(file))!).ToList();
        List<(string File, LayoutFile Layout)> layouts = packages.SelectMany(p =>
            p.Select(file => (File: file, Layout: LayoutReader.Read(p.Key, Path.GetFileNameWithoutExtension(file), File.ReadAllText(file))))).ToList();
        foreach (var (file, layout) in layouts)
            foreach (LayoutError? error in layout.Errors) run.Error(file, error.Line, error.Reason);
        new ComponentNames(run, run.Content.At("ui", Names)).Check(layouts.Select(l => l.Layout).ToList());
        CheckLanguages(run, layouts.Where(l => l.Layout.Package != ForDevelopers));
        if (run.Errors.Count > 0) return;

        // the first build has no assets yet and needs none here, so the messages about them are suppressed
        using IDisposable quiet = Log.Capture((_, _) => { });
        using var world = new World(new WorldOptions { AssetFolder = run.Content.At("ui") });
        world.Ui.Measure = new PlainMeasure();
        foreach (IGrouping<string, string>? package in packages) run.Write($"ui/{package.Key}.ui", Pack(world, package));
        foreach (var (_, layout) in layouts) Try(run, world, layout);
    }

    static string Texts(ContentFolder content) => content.At("texts", "layout.json");

    static void CheckLanguages(StepRun run, IEnumerable<(string File, LayoutFile Layout)> layouts)
    {
        if (run.ReadJson(Texts(run.Content)) is not JsonObject translated)
            return;
        foreach (var (file, layout) in layouts)
        {
            foreach (LayoutWord word in layout.Flat().SelectMany(node => node.Words.Concat(node.Pages.SelectMany(page => page.Words))))
            {
                if (word.Key is "title" or "prompt" && word.Values[0] is var text && !text.StartsWith('@') && text.Any(char.IsAsciiLetter)
                    && !translated.ContainsKey(text))
                    run.Error(file, word.Line, $"\"{text}\" has no translation in content/texts/layout.json");
            }
        }
    }

    static byte[] Pack(World world, IGrouping<string, string> package)
    {
        byte[] description = UiPackage.Describe(package);
        world.Ui.Packages.Add(package.Key, description);
        return description;
    }

    /// <summary>Creates a component for a test, because only the toolkit itself knows all valid looks, colours and pages.</summary>
    static void Try(StepRun run, World world, LayoutFile layout)
    {
        try
        {
            world.Ui.Packages.Create(layout.Package, layout.Item)?.Dispose();
        }
        catch (LayoutFault fault)
        {
            string file = run.Content.At("ui", fault.Package, fault.Item + ".ui");
            // the faulty component may be part of many others, so report it only once
            if (!run.Errors.Any(e => e.Line == fault.Line && e.Reason == fault.Reason)) run.Error(file, fault.Line, fault.Reason);
        }
    }
}
