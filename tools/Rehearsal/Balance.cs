using System.Globalization;

namespace Saltwing.Rehearsal;

/// <summary>Tells how missions feel to pilots of different skill: ./rehearse --feel [MISSION …].</summary>
static class Balance
{
    public static void Tell(int[] missions, Skill[] skills, int seeds, int from, Func<string, string?> after)
    {
        int threads = int.Parse(after("--threads") ?? "2", CultureInfo.InvariantCulture);
        string arms = after("--arms") ?? "";
        int[] specials = [.. (after("--special") ?? "5000001").Split(',').Select(static id => int.Parse(id, CultureInfo.InvariantCulture))];
        Skill Tricks(Skill skill) => after("--trick") switch
        {
            "guns" => skill with { UsesMissiles = false },
            "missiles" => skill with { UsesCannon = false },
            "noflares" => skill with { Answer = 0f },
            _ => skill,
        };
        Console.WriteLine("mission\tpilot\tparts\twon\tfreely\tminutes\tplanes\thull/min\tclose\tnear\tchased\tempty%\tlongest\tlast one\tlast max\twave\tmissiles\thit%\trounds\thit%\tends\ttaken\tkills\twaves");
        foreach (int mission in missions)
        {
            foreach (Skill skill in skills)
            {
                Kit kit = Kit.Of(skill, mission) with { Loadout = arms, Special0 = specials[0], Special1 = specials.Length > 1 ? specials[1] : 0 };
                if (after("--parts") is { } told)
                    kit = kit with { Parts = int.Parse(told, CultureInfo.InvariantCulture) };
                int diary = int.Parse(after("--diary") ?? "0", CultureInfo.InvariantCulture);
                var runs = new Outcome[seeds];
                Parallel.For(0, seeds, new ParallelOptions { MaxDegreeOfParallelism = threads }, i => runs[i] = MissionRun.Play(mission, Tricks(skill), from + i, diary, kit: kit));
                if (after("--each") is not null)
                    Console.WriteLine(string.Join('\n', runs.Select((run, i) => $"# seed {from + i} won {run.Won} lost {run.Ends.Count}: {run.Waves}")));
                Console.WriteLine(Row(mission, skill, kit.Parts, runs));
            }
        }
    }

    static string Row(int mission, Skill skill, int level, Outcome[] runs)
    {
        int count = runs.Length;
        float flown = runs.Sum(static run => run.Feel.Flown) / 60f;
        float[] last = [.. runs.SelectMany(static run => run.Feel.LastOnes).Order()];
        Outcome median = runs.OrderBy(static run => run.Minutes).ElementAt(count / 2);
        int[] reached = [.. runs.Select(static run => run.Wave % 100).Order()];
        return string.Join('\t', ((FormattableString[])[
            $"{(mission == MissionRun.Survival ? "survival" : mission)}", $"{skill.Name}", $"{level}",
            $"{100 * runs.Count(static run => run.Won) / count}", $"{100 * runs.Count(static run => run.Won && run.Ends.Count <= 1) / count}",
            $"{median.Minutes:0.0}", $"{runs.Average(static run => run.Ends.Count):0.0}", $"{100f * runs.Sum(static run => run.Feel.Lost) / flown:0}",
            $"{runs.Average(static run => run.Feel.CloseCalls):0.0}", $"{runs.Average(static run => run.Feel.NearMisses):0.0}", $"{runs.Average(static run => run.Feel.Chased):0.0}",
            $"{100f * runs.Sum(static run => run.Feel.Empty) / runs.Sum(static run => run.Feel.Flown):0}", $"{runs.Average(static run => run.Feel.LongestEmpty):0}",
            $"{(last.Length > 0 ? last[last.Length / 2] : 0f):0}", $"{(last.Length > 0 ? last[^1] : 0f):0}",
            $"{reached[0]}-{reached[count / 2]}-{reached[^1]}{string.Concat(runs.Where(static run => !run.Won && run.Why is not null).GroupBy(static run => run.Why).Select(static g => $" {g.Key}×{g.Count()}"))}",
            $"{runs.Average(static run => run.Feel.Launched):0}", $"{100 * runs.Sum(static run => run.Feel.MissileHits) / Math.Max(runs.Sum(static run => run.Feel.Launched), 1)}",
            $"{runs.Average(static run => run.Feel.Rounds):0}", $"{100 * runs.Sum(static run => run.Feel.RoundHits) / Math.Max(runs.Sum(static run => run.Feel.Rounds), 1)}",
            $"{Shares(runs.SelectMany(static run => run.Ends).GroupBy(static end => end.ToString()).Select(static g => (g.Key, (float)g.Count())), count)}",
            $"{Shares(runs.SelectMany(static run => run.Feel.Taken).GroupBy(static t => t.Key.ToString()).Select(static g => (g.Key, g.Sum(static t => t.Value))), count)}",
            $"{Shares(runs.SelectMany(static run => run.Feel.Kills).GroupBy(static t => t.Key).Select(static g => (g.Key, (float)g.Sum(static t => t.Value))), count)}",
            $"{median.Waves}"]).Select(static cell => cell.ToString(CultureInfo.InvariantCulture)));
    }

    static string Shares(IEnumerable<(string Name, float Sum)> all, int runs) =>
        string.Join(", ", all.OrderByDescending(static one => one.Sum).Select(one => string.Create(CultureInfo.InvariantCulture, $"{one.Name} {one.Sum / runs:0.0}")));
}
