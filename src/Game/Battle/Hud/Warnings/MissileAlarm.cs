namespace Saltwing.Game;

/// <summary>Warning of the nearest missile that follows the player, with advice, for instance "Missile 640 m · Press 2 for flares". It blinks faster the closer
/// the missile is.</summary>
public sealed class MissileAlarm : Component
{
    /// <summary>Distances from which on flares distract a missile, and a turn with a boost shakes it off. A turn without a boost only makes it easier
    /// for the missile.</summary>
    const float Lure = 1500f, Dodge = 800f;

    /// <summary>Seconds before the hit at which the warning advises a manoeuvre. It helps only in the last moment; this adds the least time for reading and
    /// pressing, but a player who reacts at once must not be too early.</summary>
    const float ManoeuvreSeconds = 1.5f;

    const float Far = 2000f, SlowBlink = 1f, QuickBlink = 6f;

    enum Order { None, Turn, Flares1, Flares2, Manoeuvre }

    FightPage.FighterMainFrame page = null!;
    FightMainPageLogic logic = null!;
    string word = "";
    (int Metres, Order Order, SACtrlType Side, Device Hand) shown;
    float phase;

    public void Init(FightPage.FighterMainFrame component, FightMainPageLogic owner)
    {
        (page, logic) = (component, owner);
        word = I18n.Translate("battle/missile");
        page.missileWarning.Visible = false;
    }

    /// <summary>Distance of the nearest missile that flies towards the player; infinite without one.</summary>
    static float Nearest
    {
        get
        {
            float nearest = float.PositiveInfinity;
            if (!RadarMap.Exist)
                return nearest;
            IReadOnlyList<MissileRadarItem> missiles = RadarMap.Instance.Missiles;
            for (int i = 0; i < missiles.Count; i++)
            {
                if (missiles[i].Comes)
                    nearest = MathF.Min(nearest, missiles[i].Distance);
            }
            return nearest;
        }
    }

    protected override void OnLateUpdate()
    {
        float nearest = Nearest;
        page.missileWarning.Visible = float.IsFinite(nearest);
        if (!page.missileWarning.Visible)
            return;
        float near = 1f - Smooth.Clamp01(nearest / Far);
        phase = (phase + Clock.RealDelta * Smooth.LerpUnclamped(SlowBlink, QuickBlink, near)) % 1f;
        page.missileAlarm.Alpha = phase < 0.5f ? 1f : 0.55f;
        // rounded to tens, so that the number stays the same long enough to be read
        Order order = Advise(nearest);
        var now = ((int)(nearest / 10f) * 10, order, order == Order.Manoeuvre ? logic.saCtrl!.Ready : SACtrlType.none, logic.controls!.Hand);
        if (now == shown)
            return;
        shown = now;
        string advice = Words(shown.Order);
        page.missileText.Text = advice.Length > 0 ? $"{word}  {Digits.Metres(shown.Metres)}  ·  {advice}" : $"{word}  {Digits.Metres(shown.Metres)}";
    }

    Order Advise(float nearest)
    {
        if (FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is not { Arms: { } arms } plane)
            return Order.None;
        if (plane.Get<SACtrl>() is { } figures && figures.WillHitWithin(ManoeuvreSeconds) && logic.saCtrl is { disableCtrl: false, Ready: not SACtrlType.none })
            return Order.Manoeuvre;
        if (nearest < Lure && arms.Special(1) is FlameMisBehaviour { Magazine.Ready: > 0 })
            return Order.Flares1;
        if (nearest < Lure && arms.Special(2) is FlameMisBehaviour { Magazine.Ready: > 0 })
            return Order.Flares2;
        return nearest < Dodge ? Order.Turn : Order.None;
    }

    string Words(Order order) => order switch
    {
        Order.Manoeuvre => I18n.Translate("battle/missileManoeuvre", logic.saCtrl!.NameOf(shown.Side), logic.controls!.KeyOf(shown.Side)),
        Order.Flares1 => With("battle/missileFlares", KeyTable.Special1),
        Order.Flares2 => With("battle/missileFlares", KeyTable.Special2),
        Order.Turn => I18n.Translate("battle/missileTurn"),
        _ => "",
    };

    /// <summary>Advice with the name of its key; on a touch screen without it, because the player sees the button.</summary>
    string With(string deed, string action) => logic.controls!.Hand == Device.Screen
        ? I18n.Translate(deed)
        : I18n.Translate(deed + "Key", logic.controls.KeyOf(action));
}
