using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The strongholds of battles between people.</summary>
sealed class StrongholdLooks : IContent
{
    public void Register(Session session)
    {
        Templates.Dress(FightConst.PATH_STRONGHOLD_A, static (site, _) => Buildings.Get("fort").Place(site));
        Templates.Dress(FightConst.PATH_STRONGHOLD_B, static (site, _) =>
        {
            Buildings.Get("depot").Place(site);
            Turrets.Flak.Place(site.Find(StrongholdBodies.Turning)!);
        });
        Templates.Dress(FightConst.PATH_STRONGHOLD_MISSILE, static (site, _) => Arm(site, Vehicles.LauncherSite));
        Templates.Dress(FightConst.PATH_STRONGHOLD_GUN, static (site, _) => Arm(site, Vehicles.AntiAirGun));
    }

    static void Arm(SceneObject site, Model weapon) =>
        SiteTemplates.BindVirtualSight(site.Get<VirtualSight>()!, weapon.Place(site.Find(StrongholdBodies.Shape)!));
}
