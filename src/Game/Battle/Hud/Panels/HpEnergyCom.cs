/*
 * Paints hull, shield, energy and countdown on the fight page, driven by messages instead of by
 * polling. Init has to run first, because it stores the page that the handlers write to and
 * subscribes them. Between messages only the energy numbers last shown and the red state of the
 * countdown are remembered.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Hull, shield and energy of the player's plane, and the time left in a wave.</summary>
public sealed class HpEnergyCom : Component
{
    /// <summary>Share of the bar's picture that a damaged hull can fill. The rest is lit only from <see cref="Whole"/> of the hull on.</summary>
    const float BarShare = 0.8f, Whole = 0.95f;
    /// <summary>
    /// Lower bounds that belong to their own band: a share of 0.6 is still healthy, 0.3 still hurt,
    /// and less than that dying.
    /// </summary>
    const float Healthy = 0.6f, Hurt = 0.3f;

    /// <summary>Seconds left when the countdown turns red.</summary>
    const float Soon = 31f;

    static readonly Colour healthy = new(0.564f, 0.988f, 0.84f), hurt = new(0.996f, 0.996f, 0.545f), dying = new(1f, 0.35f, 0.35f);

    FightPage.FighterMainFrame page = null!;
    (int Left, int Most) energyShown;
    /// <summary>
    /// Remembers that the countdown is already red, so that crossing the limit plays the warning
    /// once and not with every message.
    /// </summary>
    bool red;

    public void Init(FightPage.FighterMainFrame component)
    {
        page = component;
        page.energyFill.FillAmount = page.hpImage1.FillAmount = page.hpImage2.FillAmount = page.shieldFill.FillAmount = 0f;
        page.countdownGroup.Visible = false;
        this.Listen(FightConst.PLAYER_CREATED, OnPlayerCreated);
        this.Listen(FightConst.PLAYER_ENERGY, OnEnergy);
        this.Listen<EnergyMissing>(_ => page.energyMissing.Play());
        this.Listen(Constant.MSG_UpSpeedOutOfEnergy, () => page.energyMissing.Play());
        this.Listen(FightConst.PLAYER_HP, OnHp);
        this.Listen(FightConst.PLAYER_SHIELD, share => page.shieldFill.FillAmount = share);
        // a crash in a battle among people does not damage the shield first
        this.Listen(FightConst.PLAYER_DEAD, () => page.shieldFill.FillAmount = 0f);
        this.Listen(Constant.WAVE_TIMER, OnTime);
        this.Listen(Constant.WAVE_TIMER_ALERT, () => page.countdownWarning.Play());
    }

    void OnPlayerCreated(SceneObject plane)
    {
        string name = FightUnitsInfo.Instance.CurrentPlaneName;
        page.playerName.Text = PlaneConfigureMgr.Instance.GetPlaneCode(name)?.name ?? name;
    }

    void OnEnergy(float energy, float most, float share)
    {
        page.energyFill.FillAmount = share;
        // Compared as whole numbers, so a step from 57.9 to 57.2 moves the bar but builds no new
        // text.
        var now = ((int)energy, (int)most);
        if (now == energyShown)
            return;
        energyShown = now;
        page.energyText.Text = $"{Digits.Of((int)energy)} / {Digits.Of((int)most)}";
    }

    void OnHp(float share, float hp, float most)
    {
        Colour colour = share >= Healthy ? healthy : share >= Hurt ? hurt : dying;
        page.hpImage1.Colour = page.hpImage2.Colour = page.hpImage3.Colour = page.hpImage4.Colour = page.hpImage5.Colour = colour;
        page.hpText.Colour = colour;
        // A share of 0.9 fills 0.72 of the picture, while 0.95 fills 0.95, so the bar jumps at
        // that point.
        page.hpImage1.FillAmount = page.hpImage2.FillAmount = share >= Whole ? share : share * BarShare;
        // Rounded up, so that a hull with 0.2 points left reads 1 and not 0; a negative value
        // reads 0.
        page.hpText.Text = $"{Digits.Of((int)MathF.Ceiling(MathF.Max(hp, 0f)))} / {Digits.Of((int)MathF.Ceiling(most))}";
    }

    void OnTime(float seconds)
    {
        page.countdownGroup.Visible = seconds >= 0f;
        // A negative time means no countdown. Clearing the flag lets the next countdown warn
        // again.
        if (seconds < 0f)
        {
            red = false;
            return;
        }
        // 75.5 seconds give 75 and 50, shown as 01:15.50. Full hours are dropped, so 3675 seconds
        // also start with 01:15.
        int whole = (int)seconds % 3600, hundredths = (int)((seconds - MathF.Floor(seconds)) * 100f);
        page.countdownText.Text = $"{whole / 60:00}:{whole % 60:00}.{hundredths:00}";
        bool soon = seconds <= Soon;
        if (soon && !red)
            page.countdownWarning.Play();
        red = soon;
        page.countdownText.Colour = soon ? Palette.Warning : Colour.White;
    }
}
