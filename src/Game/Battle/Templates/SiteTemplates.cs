using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Templates of all units that are not planes: ground units, ships, buildings and drones.</summary>
sealed class SiteTemplates : IContent
{
    /// <summary>Metres that models of ground units are moved down. The rules place these units a little above the ground, so that no
    /// slope covers them.</summary>
    const float Sunk = 0.9f;

    const float ShadeWidth = 0.85f;

    /// <summary>Size of the light on units that must be found at night.</summary>
    const float BeaconSize = 26f;

    static readonly Colour beaconLight = new(2.2f, 0.5f, 0.25f);

    /// <summary>Kinds of units that consist only of their model.</summary>
    static readonly UnitSpecificType[] plain =
    [
        UnitSpecificType.AirDefenseGun, UnitSpecificType.AirDefenceMissile, UnitSpecificType.RadarUnit, UnitSpecificType.Tank, UnitSpecificType.LockedTank,
        UnitSpecificType.Stronghold, UnitSpecificType.Weakness, UnitSpecificType.Lighthouse, UnitSpecificType.UAV, UnitSpecificType.Submarine,
    ];

    public void Register(Session session)
    {
        foreach (UnitSpecificType kind in plain)
            Templates.Dress(BodyPaths.Unit + kind, (site, _) => Stand(site, SiteModels.Of(kind), UnitFactoryMgr.Find(kind)!.Footing, EndingOf(kind)));
        Templates.Dress(BodyPaths.Unit + UnitSpecificType.BossPlane, (boat, _) => Boat(boat));
        Templates.Dress(BodyPaths.Ship, Ship);
        Templates.Dress(BodyPaths.Turret, (gun, name) => Stand(gun, Turrets.Get(name), Footing.Sea, Ending.Burns));
        Templates.Dress(BodyPaths.Building, (site, name) => Stand(site, Buildings.Get(name), Footing.Land, Ending.Collapses));
        Templates.Dress(BodyPaths.Unit + UnitSpecificType.Missile, (rocket, _) =>
            SiteModels.Of(UnitSpecificType.Missile).Place(rocket).Find(Missiles.Tail)!.Add<RisingFire>());
        Templates.Dress(BodyPaths.Unit + UnitSpecificType.LandMine, (field, _) =>
        {
            foreach (SceneObject mine in field.Children.Where(static part => part.Name == LandmineUnitAction.Mine))
                SiteModels.Of(UnitSpecificType.LandMine).Place(mine).Add<FloatUp>();
        });
        Templates.Dress(BodyPaths.Unit + UnitSpecificType.Pilotless, (swarm, _) =>
        {
            foreach (SceneObject drone in swarm.FindDeep(PilotlessUnitAction.Group)!.Children)
                SiteModels.Of(UnitSpecificType.Pilotless).Place(drone);
            swarm.Add<PlaneLook>();
        });
    }

    static void Boat(SceneObject boat)
    {
        SceneObject shape = FlyingBoat.Whole.Place(boat);
        shape.Add(new HullWounds { Deck = new(40f, 12f) });
        shape.Add(new Remains(Ending.Ditches));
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
        var (size, centre) = ShipPlans.All[name].Boxes[0];
        shape.Add(new HullWounds { Deck = new(size.Z * 0.4f, centre.Y + size.Y / 2f) });
        shape.Add(new DeckLook { Ship = ship });
        shape.Add<Effects.Waterline>();
        shape.Add(new Remains(Ending.Sinks));
    }

    static Ending? EndingOf(UnitSpecificType kind) => kind switch
    {
        UnitSpecificType.RadarUnit => Ending.Collapses,
        UnitSpecificType.Submarine => Ending.Sinks,
        // strongholds change sides instead, and small drones leave no wreck
        UnitSpecificType.Stronghold or UnitSpecificType.UAV => null,
        _ => Ending.Burns,
    };

    static void Stand(SceneObject site, Model model, Footing footing, Ending? ending)
    {
        SceneObject shape = model.Place(site);
        if (footing == Footing.Land)
        {
            shape.LocalPosition -= new Vector3(0f, Sunk, 0f);
            Shade(site);
        }
        if (ending is { } how)
            shape.Add(new Remains(how));
        shape.FindDeep("Beacon")?.Add(new Billboard { Shape = SpeckShape.Glow, Size = BeaconSize, Colour = beaconLight });
        shape.FindDeep("Dish")?.Add(new Spin { Speed = new(0f, 40f, 0f) });
        if (site.Get<VirtualSight>() is { } sight)
            BindVirtualSight(sight, shape);
    }

    /// <summary>Darkens the ground around a unit. Without this shadow the unit would seem to float.</summary>
    static void Shade(SceneObject site)
    {
        if (site.GetBelow<Collider>() is not { } body)
            return;
        float size = MathF.Max(body.Size.X, body.Size.Z) * ShadeWidth;
        new SceneObject("Shade", site).Add(new Billboard { Shape = SpeckShape.Flat, Size = size, Colour = Colour.Black, Heat = -1f });
    }

    /// <summary>Connects the turning parts of a model to the gun's sight. Returns false if the model has none.</summary>
    internal static bool BindVirtualSight(VirtualSight sight, SceneObject part)
    {
        if (part.Name == Turrets.Sight && part.Find(Turrets.Barrel) is { } barrel)
        {
            (sight.mountTrans, sight.barrelTrans, sight.muzzleTrans) = (part.Parent, barrel, barrel.Find(Turrets.Muzzle)!);
            return true;
        }
        return part.Children.Any(child => BindVirtualSight(sight, child));
    }
}
