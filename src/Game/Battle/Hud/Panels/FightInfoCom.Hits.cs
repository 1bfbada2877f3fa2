namespace Saltwing.Game;

/// <summary>The banner above the aim tells each hit in a word, one after the other. What takes a sentence stands below the plane, and for
/// longer.</summary>
public sealed partial class FightInfoCom
{
    /// <summary>Seconds between two calls for help from the same ship.</summary>
    const double CallsAgain = 10;

    const float SentenceSeconds = 2.5f;

    /// <summary>Seconds until the next hit is told, and the share of them that is left for each one that waits behind it: however long the row is, the
    /// banner is never two seconds behind the fight.</summary>
    const double HitSeconds = 0.55, Shorter = 0.65;

    /// <summary>From here the banner's motion begins when it stands there already. Hits that follow sooner than <see cref="Calm"/> do not shake it.</summary>
    const string NextHit = "next", Stand = "stand";

    const double Calm = 0.2;

    /// <summary>Pages of the banner that wait.</summary>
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

    /// <summary>Gold praises a player who hurts an enemy's ship. A friend whom the mission is about calls for help, by name.</summary>
    void OnHurt(UnitBehaviour unit)
    {
        // what the mission takes away was not shot at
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
            // while a manoeuvre is chosen, the name of one stands there: a hit that was cut short is told again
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
