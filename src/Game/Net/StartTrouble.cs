/*
 * Chooses a notice by the type of the exception that stopped the start. Only damaged accounts with
 * a copy offer a way on, which restores and fetches the server list again; any other trouble gets
 * a text and leads to quitting.
 */
namespace Saltwing.Game;

/// <summary>Tells the player why his own server did not start, and what he can do.</summary>
static class StartTrouble
{
    public static void Tell(Exception trouble, ILoginStarter owner)
    {
        if (trouble is AccountsDamaged { Copy: { } copy })
        {
            NoticeMgr.Instance.ShowNotice(I18n.Translate("start/damagedTitle"), I18n.Translate("start/damaged", copy), GoOn, owner.QuitGame,
                deed: I18n.Translate("start/restore", copy), refusal: "@profile/quit");
            return;
        }
        // Damaged accounts reach this switch only without a copy. The full disk has to precede the
        // general NothingKept case, which would match it too.
        string text = trouble switch
        {
            ProfileInUse => I18n.Translate("start/running"),
            NothingKept { IsFull: true } full => I18n.Translate("start/full", full.Folder),
            NothingKept closed => I18n.Translate("start/closedFolder", closed.Folder),
            AccountsDamaged damaged => I18n.Translate("start/damagedWithoutCopy", damaged.File),
            _ => I18n.Translate("start/noServer", trouble.Message),
        };
        NoticeMgr.Instance.ShowConfirmTip(I18n.Translate("start/noServerTitle"), text, owner.QuitGame);

        void GoOn()
        {
            // Restoring comes before the new fetch, because that waits for the settings' Ready
            // task again.
            Session.Get<ServerSettings>().Restore();
            owner.loginStarting = false;
            owner.StartLoginServerFetch();
        }
    }
}
