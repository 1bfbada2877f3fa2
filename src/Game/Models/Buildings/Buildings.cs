using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>All buildings by their names in the tables. The origin lies on the ground, and a deep base hides slopes.</summary>
public static class Buildings
{
    static readonly Dictionary<string, Func<Model>> all = new()
    {
        ["hangar"] = Barracks.Hangar,
        ["depot"] = Barracks.Depot,
        ["bunker"] = Forts.Bunker,
        ["radar"] = Towers.Radar,
        ["tower"] = Towers.Control,
        ["tanks"] = Barracks.FuelTanks,
        ["lighthouse"] = Towers.Lighthouse,
        ["fort"] = Forts.Fort,
        ["pad"] = Forts.LaunchPad,
        ["pole"] = Towers.SurveyPole,
        ["weather"] = Towers.WeatherStation,
        ["camp"] = Barracks.Shepherds,
        ["weir"] = Barracks.WeirHouse,
        ["dam"] = Barracks.Weir,
        ["post"] = Barracks.BorderPost,
        ["lock"] = Towers.LockTower,
        ["gate"] = Forts.Gate,
        ["roller"] = LandShip.Build,
    };

    public static IReadOnlyCollection<string> Names => all.Keys;

    public static Model Get(string name) => Kit.Once("building " + name, all.GetValueOrDefault(name, Forts.Bunker));
}
