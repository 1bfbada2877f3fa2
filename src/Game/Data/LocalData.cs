namespace Saltwing.Game;

/// <summary>A plane, weapon or item as the client carries it about.</summary>
public class BaseLocalData
{
    /// <summary>The id of its table row, in digits.</summary>
    public string ConfigID { get; set; } = "";

    public int Type { get; set; }

    /// <summary>Equipped or used, as its holder wants.</summary>
    public bool State { get; set; }

    /// <summary>−1 never runs out.</summary>
    public int CurNum { get; set; }

    public string Name { get; set; } = "";
}

public sealed class LocalEquipData : BaseLocalData;

public sealed class LocalPlaneData : BaseLocalData;
