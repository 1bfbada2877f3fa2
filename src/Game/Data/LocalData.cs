namespace Saltwing.Game;

/// <summary>A plane, weapon or item as a local record.</summary>
public class BaseLocalData
{
    /// <summary>Id of its table row, as text.</summary>
    public string ConfigID { get; set; } = "";

    public int Type { get; set; }

    /// <summary>Whether it is equipped or in use, depending on the owner of the record.</summary>
    public bool State { get; set; }

    /// <summary>Amount, or −1 for an unlimited one.</summary>
    public int CurNum { get; set; }

    public string Name { get; set; } = "";
}

public sealed class LocalEquipData : BaseLocalData
{
    public void CopyFrom(BaseLocalData other) =>
        (ConfigID, CurNum, State, Type, Name) = (other.ConfigID, other.CurNum, other.State, other.Type, other.Name);

    /// <summary>Copies an offer. The amount is the one that was bought.</summary>
    public void FromVirtual(BaseVirtualData offer) =>
        (ConfigID, Type, Name, CurNum, State) = (offer.ConfigID, offer.Type, offer.Name, offer.BuyNum, false);
}

/// <summary>A plane. It has no count, because a player owns each plane only once.</summary>
public sealed class LocalPlaneData : BaseLocalData
{
    public void CopyFrom(BaseLocalData other) => (ConfigID, State, Type, Name) = (other.ConfigID, other.State, other.Type, other.Name);

    public void FromVirtual(BaseVirtualData offer) => (ConfigID, Type, Name, State) = (offer.ConfigID, offer.Type, offer.Name, false);
}

/// <summary>Not used by the game.</summary>
public sealed class LocalItemData : BaseLocalData;
