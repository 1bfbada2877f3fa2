using Saltwing.Content;
using Saltwing.Content.Sounds;

// content                    builds what has changed
// content --only sounds      one step (or several, with spaces between)
// content --record           records spoken lines that have no recording yet
const string RootMark = "Saltwing.slnx";

IReadOnlyList<IContentStep> steps = ContentBuild.AllSteps();
bool records = args is ["--record"];
if (!records && args.Length > 0 && (args[0] != "--only" || args.Length == 1 || args[1..].Any(name => steps.All(step => step.Name != name))))
{
    Console.Error.WriteLine($"--only takes one or more of: {string.Join(", ", steps.Select(step => step.Name))}");
    return 2;
}

string? root = Environment.CurrentDirectory;
while (root is not null && !File.Exists(Path.Combine(root, RootMark))) root = Path.GetDirectoryName(root);
if (root is null)
{
    Console.Error.WriteLine($"Start this in the folder that holds {RootMark}, or below it.");
    return 2;
}
if (records) return SpokenLines.Record(new StepRun(new ContentFolder(root), new AssetFolder(root), null, ""), Console.Out) ? 0 : 1;
return new ContentBuild(root, Console.Out).Run(steps, args.Length > 0 ? args[1..] : null) ? 0 : 1;
