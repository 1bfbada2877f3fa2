/*
 * Judges whether a name is acceptable and whether a player has it already, and draws unused names
 * at random.
 */
using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Server;

public static class Names
{
    private const int Longest = 20;

    /// <summary>
    /// Length counts UTF-16 units, so an emoji made of two surrogates uses two of the 20.
    /// </summary>
    public static bool IsGood(string name) =>
        name.Length is > 0 and <= Longest && name == name.Trim() && name.All(IsVisible) && !DirtyConfigMgr.HasBannedWords(name);

    private static bool IsVisible(char letter) => char.GetUnicodeCategory(letter)
        is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);

    public static bool IsTaken(World world, string name) => world.Data.One<long>($"SELECT 1 FROM player WHERE name = {name}") == 1;

    /// <summary>A free name from the list of names, with a number behind it once they run short.</summary>
    public static string Random(World world)
    {
        string name = NameConfigMgr.GetInst().RandomName();
        // The first draw has no number. Each clash draws another name with a number below 10, then
        // below 100 and so on; the cap keeps digits * 10 within an int.
        for (int digits = 10; IsTaken(world, name); digits = Math.Min(digits * 10, 100_000_000))
            name = NameConfigMgr.GetInst().RandomName() + System.Random.Shared.Next(digits);
        return name;
    }
}
