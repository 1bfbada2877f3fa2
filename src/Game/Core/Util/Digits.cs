namespace Saltwing.Game;

/// <summary>Cache of strings for numbers that change all the time, so that each is created only once.</summary>
static class Digits
{
    const int Known = 20000;

    static readonly string?[] plain = new string?[Known], metres = new string?[Known];

    public static string Of(int number) => number is < 0 or >= Known
        ? number.ToString(CultureInfo.InvariantCulture)
        : plain[number] ??= number.ToString(CultureInfo.InvariantCulture);

    public static string Metres(int number) => number is < 0 or >= Known
        ? number.ToString(CultureInfo.InvariantCulture) + " m"
        : metres[number] ??= Of(number) + " m";
}
