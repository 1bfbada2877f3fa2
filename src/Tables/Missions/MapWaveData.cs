namespace Saltwing.Tables;

/// <summary>One task of a wave group in a running battle.</summary>
public class MapWaveData
{
    public Configs.MapStroyData data = new();
    public int killNum;
    /// <summary>the units that wait for the group; the battle knows their kind</summary>
    public List<MapLockObject> aIList = [];
}

public class MapLockObject
{
    /// <summary>the unit's scene object</summary>
    public object? obj;
    public Configs.MapStroyCombatData data = new();
}
