namespace Saltwing.Game;

/// <summary>Which class runs which battle. A new mission is one line here.</summary>
public static class Missions
{
    static readonly Dictionary<(GameModes, int), Func<FightModelBase>> known = new()
    {
        [(GameModes.Map_Ship, 1)] = static () => new MapCtl_Stroy_1(),
    };

    public static bool Knows(GameModes mode, int mission) => known.ContainsKey((mode, mission));

    public static FightModelBase? Create(GameModes mode, int mission) => known.GetValueOrDefault((mode, mission))?.Invoke();
}
