namespace Saltwing.Game;

/// <summary>Lists of things with their numbers: rewards, prices, contents of boxes and letters.</summary>
public static class Things
{
    /// <summary>Reads "item,amount|item,amount", the way in which tables write them.</summary>
    public static List<ItemInfo> Parse(string text) =>
    [
        .. from entry in text.Split('|', StringSplitOptions.RemoveEmptyEntries)
           let parts = entry.Split(',')
           let thing = new ItemInfo { id = int.Parse(parts[0], CultureInfo.InvariantCulture), num = int.Parse(parts[1], CultureInfo.InvariantCulture) }
           where thing is { id: not 0, num: > 0 }
           select thing,
    ];
}
