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

public sealed class LocalEquipData : BaseLocalData
{
    public void CopyFrom(BaseLocalData other) =>
        (ConfigID, CurNum, State, Type, Name) = (other.ConfigID, other.CurNum, other.State, other.Type, other.Name);

    /// <summary>As many as were bought.</summary>
    public void FromVirtual(BaseVirtualData offer) =>
        (ConfigID, Type, Name, CurNum, State) = (offer.ConfigID, offer.Type, offer.Name, offer.BuyNum, false);
}

/// <summary>There is one of each plane, so it has no count.</summary>
public sealed class LocalPlaneData : BaseLocalData
{
    public void CopyFrom(BaseLocalData other) => (ConfigID, State, Type, Name) = (other.ConfigID, other.State, other.Type, other.Name);

    public void FromVirtual(BaseVirtualData offer) => (ConfigID, Type, Name, State) = (offer.ConfigID, offer.Type, offer.Name, false);
}

public sealed class LocalItemData : BaseLocalData;
