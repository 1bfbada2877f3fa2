/*
 * Stores the player row first, then the belongings, and last the loadouts, because SetPlane reads
 * the skin and level that AddPlane has stored.
 */
using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Creates a new player with the first plane, weapons and money.</summary>
public static class NewRole
{
    const int Gold = 3000, Diamonds = 200;
    public const int Portrait = 7001;

    public static void Create(Player player, string name)
    {
        player.World.Newcomers.Open(player.Id);
        player.Data.Run($"""
            INSERT INTO player (id, name, gold, diamonds, icon, created, look) VALUES ({player.Id}, {name}, {Gold}, {Diamonds}, {Portrait}, {World.Now}, look({name}))
            """);

        int missile = int.Parse(WeaponAttrMgr.FreeMissile, CultureInfo.InvariantCulture);
        int cannon = int.Parse(WeaponAttrMgr.FreeCannon, CultureInfo.InvariantCulture);
        // The player has no plane yet, so AddPlane starts its parts at level 0 and does not report
        // PlanesOwned.
        player.AddPlane(Rows.FirstPlane);
        player.Stock(missile, Bag.Unlimited);
        player.Stock(cannon, Bag.Unlimited);
        player.Give(Rows.FirstPaint, 1);
        // The row already has this icon, so Add also puts the portrait on and sends it.
        player.Give(Portrait, 1);

        // Slot 0 is created whatever it costs and is the only active one, which ActiveLoadout
        // relies on.
        foreach (Configs.battlePageData page in BattlePageMgr.Instance.GetAll().Where(page => page.id == 0 || page.unlockCost == 0))
        {
            var slot = new MSG_QX_PLANE_CFG_DATA_R { nPos = page.id, nEqup = page.id == 0 ? 1 : 0, nMisId = missile, nCanId = cannon };
            player.SetPlane(slot, Rows.FirstPlane);
            player.Save(slot);
        }
    }
}
