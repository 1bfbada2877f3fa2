namespace Saltwing.Rehearsal;

/// <summary>The change of a value that players are promised.</summary>
/// <param name="OrMore">the text gives no number: the change must be noticeable, and may be larger</param>
readonly record struct Told(float Times, float Plus = 0f, bool OrMore = false)
{
    public static readonly Told More = new(1.1f, OrMore: true), Less = new(0.9f, OrMore: true), Half = new(0.5f, OrMore: true), Nothing = new(0f);

    /// <summary>A promise that names a number, which must be met.</summary>
    public static Told Number(float number) => new(0f, number) { Leeway = 0.1f };

    /// <summary>Share of the promised change by which the measured one may differ.</summary>
    float Leeway { get; init; } = 0.34f;

    /// <summary>Below this share of the promised change there is no noticeable effect.</summary>
    const float Some = 0.2f;

    /// <summary>Compares two measured values with the promise. Returns the fault, or null when the promise is kept.</summary>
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

/// <summary>Something that players are told, with the measurements that show whether it is true.</summary>
/// <param name="Of">the item or person that promises it</param>
/// <param name="Says">the text that players read</param>
sealed record Claim(string Of, string Says, Func<float> Without, Func<float> With, Told Told)
{
    /// <summary>The current text, if it no longer contains the quoted words.</summary>
    public string? Rewritten { get; init; }

    public (string Claim, string? Fault) Judge()
    {
        (float without, float with) = (Without(), With());
        return ($"{Of,-20} {Says,-48} {Number(without),7} → {Number(with)}",
            Rewritten is { } text ? $"IT SAYS \"{text}\"" : Told.Fault(without, with));
    }

    static string Number(float value) => value.ToString(value < 10f ? "0.##" : value < 100f ? "0.#" : "0", CultureInfo.InvariantCulture);
}
