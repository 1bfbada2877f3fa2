/*
 * Maps each kind of unit to a function that returns its model. SiteTemplates asks Of for models
 * while it dresses units, and the loading of a map calls Prepare, which runs the same functions
 * early on a background task. Both share one dictionary, so a new kind needs only one entry to be
 * known to both.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Models of all kinds of units except planes.</summary>
static class SiteModels
{
    /// <summary>
    /// Functions instead of models, so that nothing is built before it is asked for. Only ships,
    /// buildings and launch pads use the grade, to look up a model name in their attribute tables.
    /// Nothing writes to the dictionary after its creation, which matters because Prepare reads it
    /// from another thread.
    /// </summary>
    static readonly Dictionary<UnitSpecificType, Func<int, Model>> all = new()
    {
        [UnitSpecificType.AirDefenseGun] = static _ => Vehicles.AntiAirGun,
        [UnitSpecificType.AirDefenceMissile] = static _ => Vehicles.LauncherSite,
        [UnitSpecificType.RadarUnit] = static _ => Buildings.Get("radar"),
        [UnitSpecificType.Tank] = static _ => Vehicles.MissileSite,
        [UnitSpecificType.LockedTank] = static _ => Vehicles.Tank,
        [UnitSpecificType.Stronghold] = static _ => Buildings.Get("fort"),
        [UnitSpecificType.Weakness] = static _ => Vehicles.WeakPoint,
        [UnitSpecificType.Lighthouse] = static _ => Buildings.Get("lighthouse"),
        [UnitSpecificType.Missile] = static _ => Kit.Once("rocket", static () => Forts.Rocket(1f)),
        [UnitSpecificType.LandMine] = static _ => Vehicles.SeaMine,
        [UnitSpecificType.UAV] = static _ => Vehicles.Drone,
        [UnitSpecificType.Pilotless] = static _ => Vehicles.Drone,
        [UnitSpecificType.Submarine] = static _ => Models.Ships.Submarine,
        [UnitSpecificType.BossPlane] = static _ => FlyingBoat.Whole,
        [UnitSpecificType.WarShip] = static _ => Models.Ships.Frigate,
        [UnitSpecificType.WarShip2] = static _ => Models.Ships.Warship,
        [UnitSpecificType.Ship] = static grade => Models.Ships.Get(ShipAttrMgr.Instance.GetShipAttr(grade).model),
        [UnitSpecificType.Building] = static grade => Buildings.Get(BuidingAttrMgr.Instance.GetModelName(grade)),
        [UnitSpecificType.LaunchPad] = static grade => Buildings.Get(BuidingAttrMgr.Instance.GetModelName(grade)),
    };

    /// <summary>
    /// Passes grade 0, so it suits kinds whose entry ignores the grade. A kind without an entry
    /// throws a KeyNotFoundException.
    /// </summary>
    public static Model Of(UnitSpecificType kind) => all[kind](0);

    /// <summary>Builds the models of a mission's units in the background while the battle is loaded. Built later, they would delay a frame.</summary>
    public static void Prepare(int mission)
    {
        // Taken from the caller and put into use in the task, because the functions for ships and
        // buildings read tables there. The rows are also read here, into an array, before the task
        // starts.
        TableSet tables = TableSet.Current;
        (UnitSpecificType Kind, int Grade)[] wanted = [.. MapStroyCombatMgr.Instance.OfMission(mission)
            .Select(static row => ((UnitSpecificType)row.unitSpecificType, row.unitConfigId)).Distinct()];
        Task.Run(() =>
        {
            TableSet.Use(tables);
            // Unlike Of, this skips kinds without an entry, such as planes.
            foreach (var (kind, grade) in wanted)
                all.GetValueOrDefault(kind)?.Invoke(grade).Prepare();
        });
    }
}
