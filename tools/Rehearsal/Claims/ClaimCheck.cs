namespace Saltwing.Rehearsal;

/// <summary>Holds the game to its word: ./rehearse promises [WORD …].</summary>
public static class ClaimCheck
{
    /// <summary>Measures every promise in which these words stand.</summary>
    public static (string Claim, string? Fault)[] Measure(params string[] words) =>
    [
        .. Claims.All().Where(claim => words.All(word => $"{claim.Of} {claim.Says}".Contains(word, StringComparison.OrdinalIgnoreCase)))
            .AsParallel().AsOrdered().Select(static claim => claim.Judge()),
    ];

    /// <summary>Tells them all, the broken ones last.</summary>
    /// <returns>whether all are kept</returns>
    public static bool Tell(string[] words)
    {
        (string Claim, string? Fault)[] findings = Measure(words);
        Console.WriteLine($"{"promised by",-20} {"what players read",-48} measured without it → with it");
        foreach ((string claim, string? fault) in findings.OrderBy(static finding => finding.Fault is not null))
            Console.WriteLine(fault is null ? claim : $"{claim}  {fault}");
        int broken = findings.Count(static finding => finding.Fault is not null);
        Console.WriteLine($"{findings.Length - broken} promises kept, {broken} broken");
        return broken == 0 && findings.Length > 0;
    }
}
