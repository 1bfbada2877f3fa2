namespace Saltwing.Game;

/// <summary>"Missile 640 m": the nearest one that comes for the player. It blinks faster the closer it is.</summary>
public sealed class MissileAlarm : Component
{
    /// <summary>From here on a turn across its way shakes it off.</summary>
    const float Dodge = 900f;
    const float Far = 2000f, SlowBlink = 1f, QuickBlink = 6f;

    FightPage.FighterMainFrame page = null!;
    string word = "", dodge = "", last = "";
    (int Metres, string Advice) shown;
    float phase;

    public void Init(FightPage.FighterMainFrame component)
    {
        page = component;
        word = I18n.Translate("battle/missile");
        dodge = I18n.Translate("battle/missileNear");
        last = I18n.Translate("battle/missileLast");
        page.missileWarning.Visible = false;
    }

    /// <summary>How far away the nearest one is; infinitely far when there is none.</summary>
    public static float Nearest
    {
        get
        {
            float nearest = float.PositiveInfinity;
            if (!RadarMap.Exist)
                return nearest;
            IReadOnlyList<MissileRadarItem> missiles = RadarMap.Instance.Missiles;
            for (int i = 0; i < missiles.Count; i++)
                nearest = MathF.Min(nearest, missiles[i].Distance);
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
        // in tens: the digits stand still long enough to be read
        int metres = (int)(nearest * PlayerArgsMgr.Instance.GetSpeedScale() / 10f) * 10;
        string advice = nearest >= Dodge ? "" : ManoeuvreHelps ? last : dodge;
        if ((metres, advice) == shown)
            return;
        shown = (metres, advice);
        page.missileText.Text = advice.Length > 0 ? $"{word}  {Digits.Metres(metres)}  ·  {advice}" : $"{word}  {Digits.Metres(metres)}";
    }

    static bool ManoeuvreHelps => FightUnitsInfo.Instance.Player?.Get<SACtrl>() is { IsLastMoment: true } && FightMainPageLogic.Instance.saCtrl is { CanFlyOne: true };
}
