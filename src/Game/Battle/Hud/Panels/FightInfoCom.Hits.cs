namespace Saltwing.Game;

/// <summary>Short messages about hits. The banner above the crosshair shows them one after the other; longer texts stand below the plane
/// for some seconds.</summary>
public sealed partial class FightInfoCom
{
    /// <summary>Shortest time in seconds between two calls for help from the same ship.</summary>
    const double CallsAgain = 10;

    const float SentenceSeconds = 2.5f;

    /// <summary>Seconds that each hit is shown, and the factor by which each waiting one shortens them. So the banner is never more than two seconds
    /// behind the fight.</summary>
    const double HitSeconds = 0.55, Shorter = 0.65;

    /// <summary>Labels in the banner's transition: where it starts when the banner is visible already, and where it starts without motion for hits that follow
    /// within <see cref="Calm"/>.</summary>
    const string NextHit = "next", Stand = "stand";

    const double Calm = 0.2;

    /// <summary>Pages of the banner that wait to be shown.</summary>
    readonly List<int> hitQueue = [];

    double toldAt = double.MinValue, calledAt = double.MinValue;
    string caller = "";

    void ListenForHits()
    {
        this.Listen(Constant.BATTLE_INFO, Announce);
        this.Listen(Constant.UNIT_HP_DAMAGED, unit => OnHurt(unit.unitAction));
    }

    void Announce(int kind)
    {
        if (kind == HitPage.TooFast)
            ShowSmall(DropSpeed(), SentenceSeconds);
        hitQueue.Add(kind);
    }

    static string DropSpeed() => I18n.Translate("battle/page/dropSpeed",
        (int)(FightUnitsInfo.Instance.Player?.Get<PlaneDrops>()?.MostSpeed ?? 0f), FightMainPageLogic.Instance.controls?.KeyOf(KeyTable.Slow));

    /// <summary>Announces damage to an enemy's ship, and calls for help from friends: from ships, and from units that the mission is about.</summary>
    void OnHurt(UnitBehaviour unit)
    {
        // units that the mission removes were not shot at
        if (unit.LastDamage == DamageSource.Clear)
            return;
        if (unit is ShipUnitAction && unit.playerType == PlayerType.Enemy)
            Announce(HitPage.ShipDamaged);
        if (unit.playerType != PlayerType.Friend || (unit is not ShipUnitAction && !unit.isGoal))
            return;
        string name = unit.GetMarkerName();
        if (name == caller && Clock.Time < calledAt + CallsAgain)
            return;
        (caller, calledAt) = (name, Clock.Time);
        ShowSmall(I18n.Translate("battle/page/underFire", name.Length > 0 ? name : I18n.Translate("battle/page/ourShip")), SentenceSeconds);
    }

    protected override void OnUpdate()
    {
        FightPage.HitBanner banner = page.hitBanner;
        banner.Visible &= banner.show.Playing;
        if (page.aeroRing.Visible)
        {
            // the names of manoeuvres cover the banner: a hit that was hidden too early is shown again afterwards
            if (banner.Visible && Clock.RealTime < toldAt + HitSeconds)
                hitQueue.Insert(0, banner.hitType.SelectedIndex);
            banner.Visible = false;
            return;
        }
        if (hitQueue.Count == 0 || banner.Visible && Clock.RealTime < toldAt + HitSeconds * Math.Pow(Shorter, hitQueue.Count - 1))
            return;
        banner.hitType.SelectedIndex = hitQueue[0];
        hitQueue.RemoveAt(0);
        banner.show.PlayPart(!banner.Visible ? null : Clock.RealTime < toldAt + Calm ? Stand : NextHit, null);
        toldAt = Clock.RealTime;
        banner.Visible = true;
    }
}
