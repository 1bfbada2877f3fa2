namespace Saltwing.Rehearsal;

/// <summary>What a value should become, as players are told.</summary>
/// <param name="OrMore">the words give no number: the change has to be felt, and may be greater</param>
readonly record struct Told(float Times, float Plus = 0f, bool OrMore = false)
{
    public static readonly Told More = new(1.1f, OrMore: true), Less = new(0.9f, OrMore: true), Half = new(0.5f, OrMore: true), Nothing = new(0f);

    /// <summary>The words name the number, and it has to be that one.</summary>
    public static Told Number(float number) => new(0f, number) { Leeway = 0.1f };

    /// <summary>By so much of the promised change it may miss.</summary>
    float Leeway { get; init; } = 0.34f;

    /// <summary>Less of the promised change is nothing.</summary>
    const float Some = 0.2f;

    /// <summary>What is wrong with it; null when the promise is kept.</summary>
    public string? Fault(float without, float with)
    {
        float share = (with - without) / (without * Times + Plus - without);
        return share < -Some ? "THE OPPOSITE"
            : share > 1f + Leeway && !OrMore ? "TOO MUCH"
            : share >= 1f - Leeway ? null
            : share >= Some ? "TOO LITTLE"
            : "DOES NOTHING";
    }
}

/// <summary>Something that players are told, and how one can see whether it is so.</summary>
/// <param name="Of">what or who promises it</param>
/// <param name="Says">the words, as players read them</param>
sealed record Claim(string Of, string Says, Func<float> Without, Func<float> With, Told Told)
{
    /// <summary>The text that stands there instead, when it says something else by now.</summary>
    public string? Rewritten { get; init; }

    public (string Claim, string? Fault) Judge()
    {
        (float without, float with) = (Without(), With());
        return ($"{Of,-20} {Says,-48} {Number(without),7} → {Number(with)}",
            Rewritten is { } text ? $"IT SAYS \"{text}\"" : Told.Fault(without, with));
    }

    static string Number(float value) => value.ToString(value < 10f ? "0.##" : value < 100f ? "0.#" : "0", CultureInfo.InvariantCulture);
}
