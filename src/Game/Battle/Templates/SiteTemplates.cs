using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Everything that fights or is fought over without flying.</summary>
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
        Unit(UnitSpecificType.LaunchPad, () => Buildings.Get("pad"));
        Unit(UnitSpecificType.Missile, () => Buildings.Get("tanks"));
        Unit(UnitSpecificType.LandMine, () => Vehicles.SeaMine);
        Unit(UnitSpecificType.Ship, () => Models.Ships.Cargo, wake: true);
        Unit(UnitSpecificType.WarShip, () => Models.Ships.Warship);
        Unit(UnitSpecificType.WarShip2, () => Models.Ships.Frigate);
        foreach (string name in Buildings.Names)
            Templates.Register(BodyPaths.Building + name, () => Site(name, Buildings.Get(name)));
    }

    static void Unit(UnitSpecificType kind, Func<Model> model, bool wake = false) => Templates.Register(BodyPaths.Unit + kind, () =>
    {
        SceneObject site = Site(kind.ToString(), model());
        if (wake && site.FindDeep("Stern") is { } stern)
            stern.Add(Effects.Trails.Wake(7f));
        return site;
    });

    /// <summary>The body is the box around what stands above the ground.</summary>
    static SceneObject Site(string name, Model model)
    {
        var site = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        SceneObject shape = model.Place(site);
        Vector3 low = model.Mesh!.Low, high = model.Mesh.High;
        low.Y = MathF.Max(low.Y, -1f);
        site.Add(new Collider { Size = high - low, Centre = (low + high) / 2f });
        site.Add<BodyTrigger>();
        site.Add<UnitWrap>();
        site.Add<SiteControl>();
        Arm(shape);
        return site;
    }

    /// <summary>Each turret of a model gets a sight that can turn it.</summary>
    static void Arm(SceneObject part)
    {
        if (part.Name == Turrets.Sight && part.Find(Turrets.Barrel) is { } barrel)
            part.Add(new VirtualSight { mountTrans = part.Parent, barrelTrans = barrel, muzzleTrans = barrel.Find(Turrets.Muzzle)! });
        foreach (SceneObject child in part.Children.ToArray())
            Arm(child);
    }
}
