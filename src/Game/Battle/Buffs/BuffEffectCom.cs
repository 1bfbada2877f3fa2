/*
 * Links each BuffFelt message to the effects on the battle page that belong to its buff type.
 * Rings registers one drawing per entry in colours, under a name made of the prefix and the type,
 * and Init's listener builds the same name to play it. Types that the switch doesn't list show
 * nothing.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Plays an effect when a buff starts to work: a ring in the buff's colour that grows from the middle. For a repair it plays twice.</summary>
public sealed class BuffEffectCom : Component
{
    const string Ring = "buff-";
    const float Seconds = 0.8f;

    /// <summary>
    /// A type that the switch in Init handles needs an entry here too, or its ring is never
    /// registered.
    /// </summary>
    static readonly Dictionary<BuffType, Colour> colours = new()
    {
        [BuffType.CDmgPer] = Palette.Gold, [BuffType.MDmgPer] = Palette.Warning, [BuffType.ERecPer] = Palette.Accent,
        [BuffType.HpRec] = Palette.Own, [BuffType.HpRecDuration] = Palette.Own,
    };

    sealed class Rings : IContent
    {
        public void Register(Session session)
        {
            foreach (var (type, colour) in colours)
                UiEffect.Register(Ring + type, Seconds, (canvas, area, moment) => Draw(canvas, area, moment, colour));
        }
    }

    public void Init(FightPage.FighterMainFrame page)
    {
        UiEffect[] all = [page.cannonDmgEffect1, page.cannonDmgEffect2, page.missileDmgEffect, page.hpRecEffect, page.hpRecGapEffect, page.energyRecEffect];
        foreach (UiEffect effect in all)
            effect.Visible = false;
        this.Listen<BuffFelt>(felt =>
        {
            UiEffect[] shown = felt.Type switch
            {
                BuffType.CDmgPer => [page.cannonDmgEffect1, page.cannonDmgEffect2],
                BuffType.MDmgPer => [page.missileDmgEffect],
                BuffType.ERecPer => [page.energyRecEffect],
                BuffType.HpRec => [page.hpRecEffect],
                BuffType.HpRecDuration => [page.hpRecGapEffect],
                _ => [],
            };
            foreach (UiEffect effect in shown)
                Play(effect, Ring + felt.Type, felt.Type == BuffType.HpRec ? 2 : 1);
        });
    }

    /// <summary>
    /// Repeats by calling itself from the end of the previous run: with times 2 it plays, hides,
    /// then plays once more with times 1 and stays hidden.
    /// </summary>
    static void Play(UiEffect effect, string ring, int times)
    {
        effect.Visible = true;
        effect.Play(ring, whenDone: () =>
        {
            effect.Visible = false;
            if (times > 1)
                Play(effect, ring, times - 1);
        });
    }

    static void Draw(Canvas canvas, Rect area, float moment, Colour colour)
    {
        // In an area of 100 by 60, most is 30: the ring grows from radius 7.5 to 30 while its
        // width shrinks from 12 to 2. Squaring left makes the disc fade sooner than the ring.
        float left = 1f - moment, most = MathF.Min(area.Width, area.Height) / 2f;
        canvas.Arc(area.Centre, EaseTween.EaseOutCubic(most * 0.25f, most, moment), 2f + 10f * left, 0f, 360f, colour.Fade(0.7f * left));
        canvas.Disc(area.Centre, most * 0.8f, colour.Fade(0.12f * left * left));
    }
}
