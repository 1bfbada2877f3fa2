namespace Saltwing.Game;

/// <summary>Parses lists of items with amounts, such as rewards, prices and contents of boxes.</summary>
public static class Things
{
    /// <summary>Parses the format of the tables: "item,amount|item,amount".</summary>
    public static List<ItemInfo> Parse(string text) =>
    [
        .. from entry in text.Split('|', StringSplitOptions.RemoveEmptyEntries)
           let parts = entry.Split(',')
           let thing = new ItemInfo { id = int.Parse(parts[0], CultureInfo.InvariantCulture), num = int.Parse(parts[1], CultureInfo.InvariantCulture) }
           where thing is { id: not 0, num: > 0 }
           select thing,
    ];
}
