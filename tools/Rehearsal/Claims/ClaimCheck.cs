namespace Saltwing.Rehearsal;

/// <summary>Checks whether the game does what its texts promise: ./rehearse promises [WORD …].</summary>
public static class ClaimCheck
{
    /// <summary>Measures every promise that contains all of these words.</summary>
    public static (string Claim, string? Fault)[] Measure(params string[] words) =>
    [
        .. Claims.All().Where(claim => words.All(word => $"{claim.Of} {claim.Says}".Contains(word, StringComparison.OrdinalIgnoreCase)))
            .AsParallel().AsOrdered().Select(static claim => claim.Judge()),
    ];

    /// <summary>Prints all results, with the broken promises at the end.</summary>
    /// <returns>whether all promises are kept</returns>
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
