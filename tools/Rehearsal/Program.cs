/*
 * Plays each chosen mission with each chosen pilot over a range of seeds, lets Promise judge the
 * battles, and prints one row per pair. The flag `kept` collects failures from the promises and
 * from logged errors, so the log sink is set before any battle runs. The exit code is 0 if all
 * went well, 1 after a broken promise, a logged error or too much memory growth, and 2 for bad
 * arguments.
 */
using System.Diagnostics;
using Saltwing.Rehearsal;

// Bytes of memory by which the use may grow between two pilots of a mission. More would be a leak.
const long MostGrowth = 1L << 20;

// ./rehearse [MISSION …] [--seeds N] [--from SEED] [--skill able|learner|idle] [--diary WAVE]; mission 0 is survival
// Each pilot plays N battles, and more if luck may have broken a promise, see Promise.Settle
// ./rehearse [MISSION …] --feel tells how people of different skill fare, see Balance
// ./rehearse promises [WORD …] measures what players are told, see ClaimCheck
bool kept = true;
Log.Sink = (level, text) =>
{
    if (level != LogLevel.Error)
        return;
    kept = false;
    Console.Error.WriteLine(text);
};
// Tell runs before `kept` is read, so errors logged during the measurement also count.
if (args is ["promises", .. string[] words])
    return ClaimCheck.Tell(words) && kept ? 0 : 1;
Arguments arguments = Arguments.Read(args);
int seeds = arguments.NumberOf("--seeds", 5), from = arguments.NumberOf("--from", 1), diary = arguments.NumberOf("--diary", 0);
Skill[] known = arguments.Has("--feel") ? [.. Skill.People, Skill.Idle] : Skill.All;
Skill[] skills = arguments.TextOf("--skill") is { } names ? [.. known.Where(skill => names.Split(',').Contains(skill.Name))] : known;
// Without a battle there would be no median, so zero seeds are refused here. Unknown names in
// --skill only matter if no known one is left.
if (arguments.Error is not null || skills.Length == 0 || seeds == 0)
{
    Console.Error.WriteLine(arguments.Error ?? (seeds == 0 ? "--seeds takes a number above 0"
        : $"--skill takes {string.Join(", ", known.Select(static skill => skill.Name))}, or several with commas between them"));
    return 2;
}
int[] missions = arguments.Missions is { Count: > 0 } chosen ? [.. chosen] : [.. Enumerable.Range(1, MissionRun.Last), MissionRun.Survival];

if (arguments.Has("--feel"))
{
    Balance.Tell(missions, skills, seeds, from, arguments);
    return kept ? 0 : 1;
}

long growth = 0;
Console.WriteLine("mission   pilot      won  median minutes  planes lost  first after  waves of the median, seconds");
foreach (int mission in missions)
{
    // These hold the last two memory readings. Readings of 50, 52 and 53 MB end as 52 and 53, a
    // growth of 1 MB, so what the first pilot loads isn't counted. With a single pilot `before`
    // stays 0 and nothing is compared.
    long before = 0, held = 0;
    foreach (Skill skill in skills)
    {
        Stopwatch watch = Stopwatch.StartNew();
        var runs = new Outcome[seeds];
        // Each battle fills its own slot, so the index plus `from` remains its seed. Only the last
        // one writes a diary, which keeps two battles from mixing their lines.
        Parallel.For(0, seeds, new ParallelOptions { MaxDegreeOfParallelism = 2 },
            i => runs[i] = MissionRun.Play(mission, skill, from + i, i == seeds - 1 ? diary : 0));
        // Added battles continue the index: after 5 runs from seed 1 come seeds 6 to 40.
        runs = Promise.Settle(mission, skill, runs, i => MissionRun.Play(mission, skill, from + i));
        bool asPromised = Promise.Holds(mission, skill, runs);
        kept &= asPromised;
        Console.WriteLine($"{Row(mission, skill, runs)} ({watch.Elapsed.TotalSeconds:0} s){(asPromised ? "" : "  NOT AS PROMISED")}");
        (before, held) = (held, GC.GetTotalMemory(true));
    }
    if (before > 0)
        growth = Math.Max(growth, held - before);
}
Console.WriteLine($"the most that a mission holds on to: {growth >> 10} kB");
return kept && growth < MostGrowth ? 0 : 1;

string Row(int mission, Skill skill, Outcome[] runs)
{
    // For an even number this is the upper middle: of 4 runs, the third shortest.
    Outcome median = runs.OrderBy(static run => run.Minutes).ElementAt(runs.Length / 2);
    float?[] first = [.. runs.Select(static run => run.FirstLoss).Where(static time => time is not null).Order()];
    string firstLost = first.Length > 0 ? $"{first[0]:0}–{first[^1]:0} s" : "";
    // Groups the seeds of battles not won by the last wave reached, so that one can be replayed
    // with --from. Idle pilots are left out, as they are expected not to win.
    string losses = skill == Skill.Idle ? "" : string.Join(' ', runs.Index().Where(static run => !run.Item.Won).GroupBy(static run => run.Item.Wave)
        .Select(wave => $"{wave.Key} (seed {string.Join(", ", wave.Select(run => from + run.Index))})"));
    string ends = string.Join(' ', runs.SelectMany(static run => run.Ends).GroupBy(static end => end).Select(static g => $"{g.Key}×{g.Count()}"));
    return $"{(mission == MissionRun.Survival ? "survival" : mission),8}  {skill.Name,-8} {runs.Count(static run => run.Won),3}/{runs.Length,-3} "
        + $"{median.Minutes,11:0.0} {runs.Average(static run => run.Ends.Count),12:0.0}  {firstLost,11}  {median.Waves}  "
        + $"{(losses.Length > 0 ? $"lost in {losses}; " : "")}planes: {(ends.Length > 0 ? ends : "none")}";
}
