using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The looks of everything that fights or is fought over without flying.</summary>
sealed class SiteTemplates : IContent
{
    /// <summary>The rules let ground units stand a little above the ground, or a slope would cover them; to the eye they stand on it.</summary>
    const float Sunk = 0.9f;

    const float ShadeWidth = 0.85f;

    /// <summary>What has to be found at night carries a light.</summary>
    const float BeaconSize = 26f;

    static readonly Colour beaconLight = new(2.2f, 0.5f, 0.25f);

    /// <summary>Kinds that need no more than their model.</summary>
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
                SiteModels.Of(UnitSpecificType.LandMine).Place(mine);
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
        // forts change hands, and small things in the air and in the water leave nothing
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

    /// <summary>What stands on the ground darkens it around its foot; without that it would hover.</summary>
    static void Shade(SceneObject site)
    {
        if (site.GetBelow<Collider>() is not { } body)
            return;
        float size = MathF.Max(body.Size.X, body.Size.Z) * ShadeWidth;
        new SceneObject("Shade", site).Add(new Billboard { Shape = SpeckShape.Flat, Size = size, Colour = Colour.Black, Heat = -1f });
    }

    /// <summary>The visible gun turns as the rules say.</summary>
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
