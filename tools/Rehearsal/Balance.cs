/*
 * Flies each mission with each pilot over a range of seeds and prints one line of tab-separated
 * figures per pair. Tell prepares the kit, plays the runs in parallel and waits for them; Row then
 * reduces the outcomes to named cells, with Longest and Shares formatting the columns that combine
 * several values. Each pair gets the same seeds, so that lines can be compared. Row needs at least
 * one run, because it divides by their number and picks the middle one.
 */
namespace Saltwing.Rehearsal;

/// <summary>Prints statistics about how difficult missions are for pilots of different skill: ./rehearse [MISSION …] --feel.</summary>
static class Balance
{
    public static void Tell(int[] missions, Skill[] skills, int seeds, int from, Arguments arguments)
    {
        int threads = arguments.NumberOf("--threads", 2), diary = arguments.NumberOf("--diary", 0);
        // The added 0 fills the second slot when one special is given: "--special 7" becomes 7 and
        // 0. With two numbers it comes third and is not read.
        int[] specials = [.. arguments.Has("--special") ? arguments.NumbersOf("--special") : [Rows.Flares], 0];
        bool headed = false;
        foreach (int mission in missions)
        {
            foreach (Skill skill in skills)
            {
                Kit kit = Kit.Of(skill, mission) with { Loadout = arguments.TextOf("--arms") ?? "", Special0 = specials[0], Special1 = specials[1] };
                // A separate step, because the fallback is the number of parts that Kit.Of chose
                // for this pilot and mission.
                kit = kit with { Parts = arguments.NumberOf("--parts", kit.Parts) };
                var runs = new Outcome[seeds];
                // Each run writes to its own element, so no lock is needed and the results are in
                // order of seed, whichever finishes first. --each relies on this to print the
                // right seed beside each run.
                Parallel.For(0, seeds, new ParallelOptions { MaxDegreeOfParallelism = threads },
                    i => runs[i] = MissionRun.Play(mission, Tricks(skill), from + i, diary, kit: kit));
                if (arguments.Has("--each"))
                    Console.WriteLine(string.Join('\n', runs.Select((run, i) => $"# seed {from + i} won {run.Won} lost {run.Ends.Count}: {run.Waves}")));
                string name = mission == MissionRun.Survival ? "survival" : $"{mission}";
                (string Column, string Cell)[] row = [("mission", name), ("pilot", skill.Name), ("parts", $"{kit.Parts}"), .. Row(runs)];
                if (!headed)
                    Console.WriteLine(string.Join('\t', row.Select(static cell => cell.Column)));
                headed = true;
                Console.WriteLine(string.Join('\t', row.Select(static cell => cell.Cell)));
            }
        }

        // Changes how the pilot flies, but neither the kit, which was made from the unchanged
        // skill, nor the name in the pilot column. An unknown word leaves the skill as it is.
        Skill Tricks(Skill skill) => arguments.TextOf("--trick") switch
        {
            "guns" => skill with { UsesMissiles = false },
            "missiles" => skill with { UsesCannon = false },
            "noflares" => skill with { Answer = 0f },
            _ => skill,
        };
    }

    static (string Column, string Cell)[] Row(Outcome[] runs)
    {
        int count = runs.Length;
        Feel[] feels = [.. runs.Select(static run => run.Feel)];
        // Total over all runs, so that rates weigh long runs more: losses of 1 in 60 seconds and 1
        // in 180 give 100 × 2 / 4 minutes = 50, not the mean of 100 and 33.
        float flown = feels.Sum(static feel => feel.Flown);
        // Sorted for the median and the maximum below. It can be empty, and both columns then show
        // 0.
        float[] last = [.. feels.SelectMany(static feel => feel.LastOnes).Order()];
        // A whole run rather than a number, because the last column prints the waves of this same
        // run. With an even count it is the later of the middle two.
        Outcome median = runs.OrderBy(static run => run.Minutes).ElementAt(count / 2);
        int[] reached = [.. runs.Select(static run => run.Wave % 100).Order()];
        // Lost runs without a reason are left out, so these counts can add up to less than the
        // number of losses. Each entry starts with a space because it is appended to the wave
        // numbers.
        IEnumerable<string> defeats = runs.Where(static run => !run.Won && run.Why is not null)
            .GroupBy(static run => run.Why).Select(static g => $" {g.Key}×{g.Count()}");
        // The shares for "won" and "freely" are whole-number divisions and round down: 2 of 3
        // gives 66. Of the two columns called "hit%", the first belongs to the missiles and the
        // second to the rounds.
        return
        [
            ("won", $"{100 * runs.Count(static run => run.Won) / count}"),
            ("freely", $"{100 * runs.Count(static run => run.Won && run.Ends.Count <= 1) / count}"),
            ("minutes", $"{median.Minutes:0.0}"),
            ("planes", $"{runs.Average(static run => run.Ends.Count):0.0}"),
            ("hull/min", $"{100f * feels.Sum(static feel => feel.Lost) / (flown / 60f):0}"),
            ("close", $"{feels.Average(static feel => feel.CloseCalls):0.0}"),
            ("near", $"{feels.Average(static feel => feel.NearMisses):0.0}"),
            ("chased", $"{feels.Average(static feel => feel.Chased):0.0}"),
            ("empty%", $"{100f * feels.Sum(static feel => feel.Empty) / flown:0}"),
            ("longest", Longest(feels.Select(static feel => (feel.LongestEmpty, feel.Where.Empty)))),
            ("silent", Longest(feels.Select(static feel => (feel.LongestSilence, feel.Where.Silent)))),
            ("back", $"{feels.Average(static feel => feel.FlownBack):0}"),
            ("last one", $"{(last.Length > 0 ? last[last.Length / 2] : 0f):0}"),
            ("last max", $"{(last.Length > 0 ? last[^1] : 0f):0}"),
            ("wave", $"{reached[0]}-{reached[count / 2]}-{reached[^1]}{string.Concat(defeats)}"),
            ("missiles", $"{feels.Average(static feel => feel.Launched):0}"),
            ("hit%", $"{100 * feels.Sum(static feel => feel.MissileHits) / Math.Max(feels.Sum(static feel => feel.Launched), 1)}"),
            ("rounds", $"{feels.Average(static feel => feel.Rounds):0}"),
            ("hit%", $"{100 * feels.Sum(static feel => feel.RoundHits) / Math.Max(feels.Sum(static feel => feel.Rounds), 1)}"),
            ("ends", Shares(runs.SelectMany(static run => run.Ends).Select(static end => ($"{end}", 1f)), count)),
            ("taken", Shares(feels.SelectMany(static feel => feel.Taken).Select(static part => ($"{part.Key}", part.Value)), count)),
            ("kills", Shares(feels.SelectMany(static feel => feel.Kills).Select(static part => (part.Key, (float)part.Value)), count)),
            ("waves", median.Waves),
        ];
    }

    /// <summary>The median and the highest number of seconds, with the wave of the highest.</summary>
    static string Longest(IEnumerable<(float Seconds, int Wave)> runs)
    {
        (float Seconds, int Wave)[] all = [.. runs.OrderBy(static run => run.Seconds)];
        // For 2, 5 and 9 seconds, the 9 in wave 104, this gives "5-9 (4)".
        return $"{all[all.Length / 2].Seconds:0}-{all[^1].Seconds:0} ({all[^1].Wave % 100})";
    }

    /// <summary>Average of each name's share per run, highest first.</summary>
    static string Shares(IEnumerable<(string Name, float Part)> all, int runs) =>
        string.Join(", ", all.GroupBy(static one => one.Name, static one => one.Part).Select(static g => (g.Key, Sum: g.Sum()))
            .OrderByDescending(static one => one.Sum).Select(one => $"{one.Key} {one.Sum / runs:0.0}"));
}
