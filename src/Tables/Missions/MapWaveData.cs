namespace Saltwing.Tables;

/// <summary>One task of a wave group during a battle.</summary>
public class MapWaveData
{
    public Configs.MapStroyData data = new();
    public int killNum;
    /// <summary>units waiting for the group; their type is defined by the battle</summary>
    public List<MapLockObject> aIList = [];
}

public class MapLockObject
{
    /// <summary>scene object of the unit</summary>
    public object? obj;
    public Configs.MapStroyCombatData data = new();
}
