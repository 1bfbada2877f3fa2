using System.Diagnostics;
using System.Globalization;
using Saltwing.Rehearsal;

// what a mission may hold more after the battles of its last pilot than after those before
const long MostGrowth = 1L << 20;

// ./rehearse [MISSION …] [--seeds N] [--from SEED] [--skill able|learner|idle] [--diary WAVE]; mission 0 is survival
// ./rehearse [MISSION …] --feel tells how people of different skill fare, see Balance
bool kept = true;
Log.Sink = (level, text) =>
{
    if (level != LogLevel.Error)
        return;
    kept = false;
    Console.Error.WriteLine(text);
};
string? After(string option) => Array.IndexOf(args, option) is var at and >= 0 && at + 1 < args.Length ? args[at + 1] : null;
int seeds = int.Parse(After("--seeds") ?? "5", CultureInfo.InvariantCulture);
int from = int.Parse(After("--from") ?? "1", CultureInfo.InvariantCulture);
Skill[] known = args.Contains("--feel") ? [.. Skill.People, Skill.Idle] : Skill.All;
Skill[] skills = After("--skill") is { } name ? [.. known.Where(skill => name.Split(',').Contains(skill.Name))] : known;
int diary = int.Parse(After("--diary") ?? "0", CultureInfo.InvariantCulture);
int[] missions = [.. args.TakeWhile(static word => char.IsDigit(word[0])).Select(static word => int.Parse(word, CultureInfo.InvariantCulture))];
if (missions.Length == 0)
    missions = [.. Enumerable.Range(1, 20), MissionRun.Survival];

if (args.Contains("--feel"))
{
    Balance.Tell(missions, skills, seeds, from, After);
    return kept ? 0 : 1;
}

long growth = 0;
Console.WriteLine("mission   pilot      won  median minutes  planes lost  first after  waves of the median, seconds");
foreach (int mission in missions)
{
    long before = 0, held = 0;
    foreach (Skill skill in skills)
    {
        Stopwatch watch = Stopwatch.StartNew();
        var runs = new Outcome[seeds];
        Parallel.For(0, seeds, new ParallelOptions { MaxDegreeOfParallelism = 2 },
            i => runs[i] = MissionRun.Play(mission, skill, from + i, i == seeds - 1 ? diary : 0));
        bool asPromised = Promise.Holds(mission, skill, runs);
        kept &= asPromised;
        Console.WriteLine($"{Row(mission, skill, runs)} ({watch.Elapsed.Seconds} s){(asPromised ? "" : "  NOT AS PROMISED")}");
        (before, held) = (held, GC.GetTotalMemory(true));
    }
    if (before > 0)
        growth = Math.Max(growth, held - before);
}
Console.WriteLine($"the most that a mission holds on to: {growth >> 10} kB");
return kept && growth < MostGrowth ? 0 : 1;

string Row(int mission, Skill skill, Outcome[] runs)
{
    Outcome median = runs.OrderBy(static run => run.Minutes).ElementAt(runs.Length / 2);
    float?[] first = [.. runs.Select(static run => run.FirstLoss).Where(static time => time is not null).Order()];
    string firstLost = first.Length > 0 ? $"{first[0]:0}–{first[^1]:0} s" : "";
    string losses = skill == Skill.Idle ? "" : string.Join(' ', runs.Index().Where(static run => !run.Item.Won).GroupBy(static run => run.Item.Wave)
        .Select(wave => $"{wave.Key} (seed {string.Join(", ", wave.Select(run => from + run.Index))})"));
    string ends = string.Join(' ', runs.SelectMany(static run => run.Ends).GroupBy(static end => end).Select(static g => $"{g.Key}×{g.Count()}"));
    return $"{(mission == MissionRun.Survival ? "survival" : mission),8}  {skill.Name,-8} {runs.Count(static run => run.Won),3}/{runs.Length,-3} "
        + $"{median.Minutes,11:0.0} {runs.Average(static run => run.Ends.Count),12:0.0}  {firstLost,11}  {median.Waves}  "
        + $"{(losses.Length > 0 ? $"lost in {losses}; " : "")}planes: {(ends.Length > 0 ? ends : "none")}";
}
