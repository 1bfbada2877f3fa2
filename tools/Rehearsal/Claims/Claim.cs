namespace Saltwing.Rehearsal;

/// <summary>What a value should become, as players are told.</summary>
/// <param name="OrMore">the words give no number: the change has to be felt, and may be greater</param>
readonly record struct Told(float Times, float Plus = 0f, bool OrMore = false)
{
    public static readonly Told More = new(1.1f, OrMore: true), Less = new(0.9f, OrMore: true), Half = new(0.5f, OrMore: true), Nothing = new(0f);

    /// <summary>Shares of the promised change: less than the first is nothing, and between the others it is as large as it should be.</summary>
    const float Some = 0.2f, Enough = 0.66f, Most = 1.34f;

    /// <summary>What is wrong with it; null when the promise is kept.</summary>
    public string? Fault(float without, float with) => ((with - without) / (without * Times + Plus - without)) switch
    {
        < -Some => "THE OPPOSITE",
        > Most when !OrMore => "TOO MUCH",
        >= Enough => null,
        >= Some => "TOO LITTLE",
        _ => "DOES NOTHING",
    };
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
