using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>What stands on land, by the names in the tables. The origin lies on the ground; a deep foot hides slopes.</summary>
public static class Buildings
{
    static readonly Dictionary<string, Func<Model>> all = new()
    {
        ["hangar"] = Camps.Hangar,
        ["depot"] = Camps.Depot,
        ["bunker"] = Forts.Bunker,
        ["radar"] = Towers.Radar,
        ["tower"] = Towers.Control,
        ["tanks"] = Camps.FuelTanks,
        ["lighthouse"] = Towers.Lighthouse,
        ["fort"] = Forts.Fort,
        ["pad"] = Forts.LaunchPad,
        ["pole"] = Towers.SurveyPole,
        ["weather"] = Towers.WeatherStation,
        ["camp"] = Camps.Shepherds,
        ["weir"] = Camps.WeirHouse,
        ["dam"] = Camps.Weir,
        ["post"] = Camps.BorderPost,
        ["lock"] = Towers.LockTower,
        ["gate"] = Forts.Gate,
        ["roller"] = LandShip.Build,
    };

    public static IReadOnlyCollection<string> Names => all.Keys;

    public static Model Get(string name) => Kit.Once("building " + name, all.GetValueOrDefault(name, Forts.Bunker));
}
