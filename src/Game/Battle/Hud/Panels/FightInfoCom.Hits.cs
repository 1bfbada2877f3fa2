namespace Saltwing.Game;

/// <summary>The banner below the aim tells what happens now: whatever has waited for too long is no news any more.</summary>
public sealed partial class FightInfoCom
{
    /// <summary>Seconds that news may wait, and between two calls for help from the same ship.</summary>
    const double News = 1, CallsAgain = 10;

    /// <summary>Pages of the banner that wait, each once, and when they were last told.</summary>
    readonly Dictionary<int, double> hitQueue = [];

    bool bannerBusy;
    double calledAt = double.MinValue;
    string caller = "";

    void ListenForHits()
    {
        this.Listen<int>(Constant.BATTLE_INFO, Announce);
        this.Listen<ShipHit>(hit => OnShipHit(hit.Ship));
    }

    void Announce(int kind)
    {
        // nobody waits for the word that he has shot somebody down
        if (kind == HitPage.Kill)
            ShowBanner(kind);
        else if (!bannerBusy || page.hitBanner.hitType.SelectedIndex != kind)
            hitQueue[kind] = Clock.RealTime;
    }

    /// <summary>Gold praises who hits an enemy. A friend calls for help, by name.</summary>
    void OnShipHit(UnitBehaviour ship)
    {
        if (ship.playerType == PlayerType.Enemy)
        {
            Announce(HitPage.ShipDamaged);
            return;
        }
        string name = ship.GetMarkerName();
        if (name == caller && Clock.Time < calledAt + CallsAgain)
            return;
        (caller, calledAt) = (name, Clock.Time);
        Announce(HitPage.FriendHit);
    }

    protected override void OnUpdate()
    {
        if (bannerBusy || hitQueue.Count == 0)
            return;
        (int kind, double told) = hitQueue.MinBy(static waiting => waiting.Value);
        hitQueue.Remove(kind);
        if (Clock.RealTime < told + News)
            ShowBanner(kind);
    }

    void ShowBanner(int kind)
    {
        FightPage.HitBanner banner = page.hitBanner;
        banner.hitType.SelectedIndex = kind;
        if (kind == HitPage.FriendHit)
            banner.label.Text = I18n.Translate("battle/page/underFire", caller.Length > 0 ? caller : I18n.Translate("battle/page/ourShip"));
        bannerBusy = banner.Visible = true;
        banner.show.Play(() => bannerBusy = banner.Visible = false);
    }
}
