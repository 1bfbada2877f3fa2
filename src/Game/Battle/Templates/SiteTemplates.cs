using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The looks of everything that fights or is fought over without flying.</summary>
sealed class SiteTemplates : IContent
{
    public void Register(Session session)
    {
        Unit(UnitSpecificType.AirDefenseGun, () => Vehicles.AntiAirGun);
        Unit(UnitSpecificType.AirDefenceMissile, () => Buildings.Get("launcher"));
        Unit(UnitSpecificType.RadarUnit, () => Buildings.Get("radar"));
        Unit(UnitSpecificType.Tank, () => Vehicles.MissileSite);
        Unit(UnitSpecificType.LockedTank, () => Vehicles.Tank);
        Unit(UnitSpecificType.Stronghold, () => Buildings.Get("fort"));
        Unit(UnitSpecificType.Weakness, () => Vehicles.WeakPoint);
        Unit(UnitSpecificType.Lighthouse, () => Buildings.Get("lighthouse"));
        Unit(UnitSpecificType.Missile, () => Buildings.Get("tanks"));
        Unit(UnitSpecificType.LandMine, () => Vehicles.SeaMine);
        Unit(UnitSpecificType.UAV, () => Vehicles.Drone);
        Unit(UnitSpecificType.Submarine, () => Models.Ships.Submarine);
        Templates.Dress(BodyPaths.Unit + UnitSpecificType.BossPlane, (boat, _) => Boat(boat));
        Templates.Dress(BodyPaths.Ship, Ship);
        Templates.Dress(BodyPaths.Turret, (gun, name) => Aim(gun.Get<VirtualSight>()!, Turrets.Get(name).Place(gun)));
        Templates.Dress(BodyPaths.Building, (site, name) => Buildings.Get(name).Place(site));
        Templates.Dress(BodyPaths.Unit + UnitSpecificType.Pilotless, (swarm, _) =>
        {
            foreach (SceneObject drone in swarm.FindDeep(PilotlessUnitAction.Group)!.Children)
                Vehicles.Drone.Place(drone);
            swarm.Add<PlaneLook>();
        });
    }

    static void Boat(SceneObject boat)
    {
        Kit.Once("flying boat", FlyingBoat.Build).Place(boat);
        foreach (string name in BossPlaneBody.Parts.Keys)
        {
            SceneObject point = boat.Find(name)!;
            if (FlyingBoat.Part(name)?.Place(point) is not { } part)
                continue;
            part.Find(PlaneParts.Propeller)?.Add<Spin>();
            if (part.Find(HatchLook.Left) is not null && point.Get<Hatch>() is { } door)
                part.Add(new HatchLook { Hatch = door });
        }
    }

    static void Ship(SceneObject ship, string name)
    {
        SceneObject shape = Models.Ships.Get(name).Place(ship);
        shape.Find("Stern")?.Add(Effects.Trails.Wake(7f));
        shape.Add(new DeckLook { Ship = ship });
    }

    static void Unit(UnitSpecificType kind, Func<Model> model) => Templates.Dress(BodyPaths.Unit + kind, (site, _) =>
    {
        SceneObject shape = model().Place(site);
        if (site.Get<VirtualSight>() is { } sight)
            Aim(sight, shape);
    });

    /// <summary>The gun that one sees turns as the rules say.</summary>
    static bool Aim(VirtualSight sight, SceneObject part)
    {
        if (part.Name == Turrets.Sight && part.Find(Turrets.Barrel) is { } barrel)
        {
            (sight.mountTrans, sight.barrelTrans, sight.muzzleTrans) = (part.Parent, barrel, barrel.Find(Turrets.Muzzle)!);
            return true;
        }
        return part.Children.Any(child => Aim(sight, child));
    }
}
