namespace Saltwing.Game;

/// <summary>The banner above the aim tells in a word what happens now: whatever has waited for too long is no news any more. What takes a
/// sentence stands below the plane, and for longer.</summary>
public sealed partial class FightInfoCom
{
    /// <summary>Seconds that news may wait, and between two calls for help from the same ship.</summary>
    const double News = 1, CallsAgain = 10;

    const float SentenceSeconds = 2.5f;

    /// <summary>Pages of the banner that wait, each once, and when they were last told.</summary>
    readonly Dictionary<int, double> hitQueue = [];

    bool bannerBusy;
    double calledAt = double.MinValue;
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
        // the word that the player has shot an enemy down does not wait
        if (kind == HitPage.Kill)
            ShowBanner(kind);
        else if (!bannerBusy || page.hitBanner.hitType.SelectedIndex != kind)
            hitQueue[kind] = Clock.RealTime;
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
        bannerBusy = banner.Visible = true;
        banner.show.Play(() => bannerBusy = banner.Visible = false);
    }
}
