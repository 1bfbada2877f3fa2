using System.Collections;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Journeys;

/// <summary>
/// Skill of a simulated player. Delay: seconds from seeing to steering. Wobble: logical pixels by which the aim wanders. Alert: distance from which a missile
/// is noticed.
/// </summary>
sealed record PilotSkill(float Delay, float Wobble, float Alert, bool Missiles)
{
    static readonly Dictionary<string, PilotSkill> all = new()
    {
        ["able"] = new(0f, 0f, 1100f, true),
        ["beginner"] = new(0.25f, 22f, 700f, true),
        ["clumsy"] = new(0.35f, 34f, 450f, true),
        ["gunner"] = new(0.15f, 10f, 700f, false),
    };

    public static PilotSkill Named(string name) => all.TryGetValue(name, out PilotSkill? skill)
        ? skill
        : throw new JourneyFailure($"nobody flies {name}; there are: {string.Join(", ", all.Keys)}");
}

/// <summary>
/// Flies as a person would: reads the markers, the radar and the warnings on the screen, and uses the journey's input device. It knows nothing that the screen
/// does not show.
/// </summary>
sealed class TestPilot(Traveller who, PilotSkill skill)
{
    /// <summary>Speed at which the picture moves in the tightest turn, in logical pixels a second.</summary>
    const float FullTurn = 300f;

    /// <summary>Seconds to move the ring to its target, for the plane to respond, and to estimate the motion of an enemy.</summary>
    const float Settle = 0.6f, Answer = 0.2f, Look = 0.12f;

    /// <summary>Speed of rounds in units a second, for aiming ahead of a moving plane.</summary>
    const float RoundSpeed = 2200f;

    /// <summary>Distance from the centre of the ring to the ends of its marks, in logical pixels. An enemy within it is worth firing at.</summary>
    const float NearlyThere = 26f;

    /// <summary>Height at which enemy planes fight.</summary>
    const float FightHeight = 1800f;

    /// <summary>Height and distance from which to attack targets on the ground or on the water, so that they are in the picture.</summary>
    const float RunHeight = 700f, RunUp = 1600f;

    const float GunRange = 1000f, TooClose = 170f, TooLow = 220f, MissilePause = 1.2f, BreakSeconds = 1.6f;

    /// <summary>Distance of a missile at which to dodge, length of the flick in seconds, and pause until there is energy for the next one.</summary>
    const float DodgeWithin = 260f, FlickSeconds = 0.2f, DodgePause = 5f;

    /// <summary>Seconds before a collision with an approaching enemy in which to turn away.</summary>
    const float PassSeconds = 0.8f;

    /// <summary>Turns that the hands have not carried out yet, as shares of the tightest turn (x right, y down).</summary>
    readonly Queue<(double Time, Vector2 Turn)> hands = [];
    Vector2 held, turning;

    TargetScreenInfo? followed;
    Vector2 lastOffset, motion;
    float lastDistance;
    double breakUntil, nextMissile, dodgeBegan = double.NegativeInfinity;
    float breakSide = 1f;
    readonly double began = who.World.Clock.Time;

    /// <summary>
    /// Seconds since the start of the flight. The clock cannot be used directly, because the menus before the battle take a slightly different time each run.
    /// </summary>
    double Now => who.World.Clock.Time - began;

    public IEnumerator Fly(float seconds)
    {
        Logbook logbook = new SceneObject("Logbook").Add<Logbook>();
        yield return Flight.Fight(who, seconds, LetGo, () =>
        {
            if (FightMainPageLogic.Exist && FightMainPageLogic.Instance is { page: { } page, aimCtrl: { } aim })
                Step(page, aim);
        });
        logbook.Turn("");
        logbook.Object.Destroy();
    }

    void Step(Game.FightPage.FighterMainFrame page, AimCtrl aim)
    {
        float missile = NearestMissile();
        if (Dodges(missile))
            return;
        bool chased = missile < skill.Alert, low = Height(page) < TooLow || IsToldToPullUp(page);
        TargetScreenInfo? enemy = Nearest();
        bool locked = enemy?.LockShown == MisLockState.locked;
        TakeArms(chased, locked || aim.OnTarget);
        if (Now < breakUntil || chased || low)
        {
            Break(chased, low);
            return;
        }
        if (enemy is null)
        {
            Search(Height(page));
            return;
        }
        float distance = Distance(enemy);
        float closing = followed == enemy ? (lastDistance - distance) / MathF.Max(who.World.Clock.Delta, 0.001f) : 0f;
        lastDistance = distance;
        float off = Follow(enemy, enemy.View.LocalToRoot(enemy.View.Size / 2f) - aim.ReticlePos + Wobble(), distance);
        if (distance < MathF.Max(TooClose, closing * PassSeconds))
            BreakAway();
        who.Hands.Fire(distance < GunRange && (aim.OnTarget || off < NearlyThere));
        bool fire = (locked || aim.OnTarget && Arms is { InHand.NeedsLock: false }) && Now > nextMissile && skill.Missiles;
        who.Hands.Launch(fire);
        if (fire)
            nextMissile = Now + MissilePause;
    }

    static float NearestMissile() => RadarMap.Exist
        ? RadarMap.Instance.Missiles.Where(static m => m is { active: true, isHide: false }).Min(static m => (float?)m.Distance) ?? float.MaxValue
        : float.MaxValue;

    static PlaneArms? Arms => FightUnitsInfo.Instance.Player is { } plane && plane.Exists() ? plane.Get<PlaneArms>() : null;

    /// <summary>
    /// Presses the buttons of special weapons that are useful now. If the weapon in use is empty, its button is pressed again to put it away.
    /// </summary>
    void TakeArms(bool chased, bool prey)
    {
        int wanted = skill.Missiles && Arms is { } arms ? arms.Wanted(chased, prey) : PlaneArms.None;
        who.Hands.TakeSpecial(wanted > 0 ? wanted : wanted < 0 ? 0 : Arms!.InHand == Arms.Special(1) ? 1 : Arms.InHand == Arms.Special(2) ? 2 : 0);
    }

    /// <summary>
    /// Turns with an enemy and moves the ring to where the enemy will be when rounds arrive. The enemy's own motion is its motion in the picture without that
    /// of the player's turn. Returns the distance between ring and target.
    /// </summary>
    float Follow(TargetScreenInfo enemy, Vector2 offset, float distance)
    {
        float dt = who.World.Clock.Delta;
        Vector2 seen = (offset - lastOffset) / MathF.Max(dt, 0.001f) + turning * FullTurn;
        motion = followed == enemy ? Vector2.Lerp(motion, seen, MathF.Min(dt / Look, 1f)) : Vector2.Zero;
        (followed, lastOffset) = (enemy, offset);
        if (distance < GunRange)
            offset += motion * (distance / RoundSpeed);
        Steer((motion + offset / Settle) / FullTurn);
        return offset.Length();
    }

    /// <summary>The marker of the nearest enemy in the picture. Units without a frame cannot be damaged, but their weak points can.</summary>
    static TargetScreenInfo? Nearest() => TargetScreenInfoMgr.Exist
        ? TargetScreenInfoMgr.Instance.Active
            .Where(static m => m.playerType == PlayerType.Enemy && m.View is { IsShown: true, lockableGroup.Visible: true }
                && UiObject.Root.Bounds.Contains(m.View.LocalToRoot(m.View.Size / 2f)))
            .MinBy(Distance)
        : null;

    /// <summary>Distance as a player would estimate it. Weak points show no distance beside their marker.</summary>
    static float Distance(TargetScreenInfo enemy) => enemy.Target is { } unit && FightUnitsInfo.Instance.Player is { } plane
        ? Vector3.Distance(unit.Position, plane.Position)
        : float.MaxValue;

    /// <summary>
    /// Turns towards an enemy on the radar when none is in the picture. Flies on for a while after passing a ship, because turning at once would only circle
    /// above it.
    /// </summary>
    void Search(float height)
    {
        who.Hands.Fire(false);
        RadarMapItem? item = RadarMap.Exist
            ? RadarMap.Instance.Items.Where(static i => i.isUsing && i.Side == PlayerType.Enemy).MinBy(static i => i.distance)
            : null;
        bool flies = item?.View.icon.Url is not ("icon:blip-ground" or "icon:blip-sea");
        float turn = item is null || !flies && item.distance < RunUp ? 0f : Smooth.DeltaAngle(0f, item.rotateAngle);
        float wanted = flies ? FightHeight : RunHeight;
        Steer(new Vector2(Math.Clamp(turn / 20f, -1f, 1f), Math.Clamp((height - wanted) / FightHeight, -0.6f, 0.6f)));
    }

    /// <summary>Dodges a missile at the last moment with a manoeuvre: a flick to the left while its key is held.</summary>
    bool Dodges(float missile)
    {
        if (missile < DodgeWithin && Now > dodgeBegan + DodgePause)
            dodgeBegan = Now;
        double since = Now - dodgeBegan;
        bool flicks = since < FlickSeconds;
        who.Hands.Choose(flicks);
        if (flicks)
            who.Hands.Steer(since < FlickSeconds / 3f ? Vector2.Zero : -Vector2.UnitX);
        return flicks;
    }

    void Break(bool chased, bool low)
    {
        if (Now >= breakUntil)
            BreakAway();
        who.Hands.Fire(false);
        who.Hands.Launch(false);
        Steer(low ? new Vector2(0f, -1f) : new Vector2(breakSide, chased ? -0.15f : -0.5f));
    }

    void BreakAway()
    {
        breakUntil = Now + BreakSeconds;
        breakSide = -breakSide;
    }

    void Steer(Vector2 turn)
    {
        hands.Enqueue((Now + skill.Delay, Vector2.Clamp(turn, -Vector2.One, Vector2.One)));
        while (hands.TryPeek(out (double Time, Vector2 Turn) next) && next.Time <= Now)
            held = hands.Dequeue().Turn;
        turning = Vector2.Lerp(turning, held, MathF.Min(who.World.Clock.Delta / Answer, 1f));
        who.Hands.Steer(held);
    }

    /// <summary>Deviation of the aim, because no hand holds a stick quite still.</summary>
    Vector2 Wobble() => skill.Wobble * new Vector2((float)Math.Sin(Now * 1.9), (float)Math.Sin(Now * 2.7));

    void LetGo()
    {
        hands.Clear();
        held = Vector2.Zero;
        who.Hands.Steer(Vector2.Zero);
        who.Hands.Fire(false);
        who.Hands.Launch(false);
        who.Hands.TakeSpecial(0);
        who.Hands.Choose(false);
    }

    static bool IsToldToPullUp(Game.FightPage.FighterMainFrame page) =>
        page.areaWarning.Visible && page.areaText.Text == I18n.Translate("battle/ground");

    static float Height(Game.FightPage.FighterMainFrame page) =>
        float.TryParse(string.Concat(page.heightText.Text.Where(char.IsDigit)), out float height) ? height : float.MaxValue;
}
