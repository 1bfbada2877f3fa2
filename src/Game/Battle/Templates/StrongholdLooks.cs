/*
 * Gives four stronghold bodies their models. Types A and B get a building, while the missile and
 * gun types get a weapon through Arm, which also connects it to the sight of the body.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Templates of the strongholds in battles between players.</summary>
sealed class StrongholdLooks : IContent
{
    public void Register(Session session)
    {
        // Only direct children of the model whose names start with Turrets.Mounted are hidden.
        Templates.Dress(FightConst.PATH_STRONGHOLD_A, static (site, _) =>
        {
            // the guns of the model are hidden, because the room adds its own
            foreach (SceneObject gun in Buildings.Get("fort").Place(site).Children.Where(static part => part.Name.StartsWith(Turrets.Mounted, StringComparison.Ordinal)))
                gun.Active = false;
        });
        Templates.Dress(FightConst.PATH_STRONGHOLD_B, static (site, _) =>
        {
            Buildings.Get("depot").Place(site);
            // The gun is placed on the turning part, so it turns with it.
            Turrets.Flak.Place(site.Find(StrongholdBodies.Turning)!);
        });
        Templates.Dress(FightConst.PATH_STRONGHOLD_MISSILE, static (site, _) => Arm(site, Turrets.Rails));
        Templates.Dress(FightConst.PATH_STRONGHOLD_GUN, static (site, _) => Arm(site, Turrets.Flak));
    }

    /// <summary>
    /// Needs a body with a VirtualSight and a Shape part. The weapon is placed first, because
    /// BindVirtualSight searches the placed parts for mount, barrel and muzzle.
    /// </summary>
    static void Arm(SceneObject site, Model weapon) =>
        SiteTemplates.BindVirtualSight(site.Get<VirtualSight>()!, weapon.Place(site.Find(StrongholdBodies.Shape)!));
}
