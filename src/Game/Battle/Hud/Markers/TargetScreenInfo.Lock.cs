/*
 * Turns changes of lock and discovery into the visible parts of a marker. ChooseStyle comes first,
 * from SetInfo, and picks the frame, its mark and the lock animation for the kind of unit. The two
 * Read methods then hand their events to the small methods that switch frame, word, text and
 * progress. The LockShown they leave behind tells MarkerRoom which marker gets its place first,
 * and ShowDetail which one stands out.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Frame of a marker by kind of unit, and its animation while missiles lock on.</summary>
public sealed partial class TargetScreenInfo
{
    internal void Read(LockChanged change)
    {
        MisLockTgtBehaviour unit = change.Target;
        // a unit that cannot be attacked loses frame and bar
        markerCom.lockableGroup.Visible = unit.CanBeAttacked;
        MisLockState now = unit.GetLockState();
        // A repeated findLocked, or a locking with isDiscoveryLock set, shows no frame and leaves
        // LockShown as it was. A findLocked that follows another state ends in Locked() below.
        if (now == change.Before && now == MisLockState.findLocked || now == MisLockState.locking && unit.isDiscoveryLock)
            HideLockFrame();
        else if (now == MisLockState.locking)
            Locking(unit.distance, unit.LockSeconds);
        else if (now == MisLockState.unlock)
            UnLock();
        else
            Locked();
    }

    internal void Read(DiscoveryChanged change)
    {
        (string? text, Colour colour) = change.Step switch
        {
            Discovery.Searched => (I18n.Translate("battle/discovery/searching"), Palette.Text1),
            Discovery.Watched => (I18n.Translate("battle/discovery/percent", change.Percent), Palette.Gold),
            Discovery.Lost => (I18n.Translate("battle/discovery/interrupted"), Colour.Lerp(Palette.Warning, Colour.White, LetterLight)),
            Discovery.Found => (I18n.Translate("battle/discovery/found"), Palette.Own),
            _ => ((string?)null, Palette.Text1),
        };
        DiscoveryLockText(change.Percent, text, colour);
        SetDiscoveryLockVisible(change.Step == Discovery.Searched);
        // The other steps leave the icon on and the hull hidden, so both last from Searched until
        // Known. The progress is emptied after DiscoveryLockText, which may just have filled it.
        if (change.Step != Discovery.Known)
            return;
        markerCom.discoveryIcon.Visible = false;
        markerCom.discoveryProgress.FillAmount = 0f;
        SetBloodBarVisible(true);
    }

    public void Locking(float distance, float seconds)
    {
        // Without an animation LockShown stays unchanged too, so such a unit does not become
        // wanted through a lock.
        if (lockAni is null)
            return;
        LockShown = MisLockState.locking;
        SetLockRectMoveVisible(true);
        lockAni.StartMove(distance, seconds);
    }

    public void Locked()
    {
        // A discovery lock still plays the sound and counts as locked, but shows neither frame nor
        // word.
        bool discovered = target.Exists() && target.Get<MisLockTgtBehaviour>() is { isDiscoveryLock: true };
        if (lockAni is not null)
        {
            ASHelper.PlaySound(SoundKey.TargetLocked);
            LockShown = MisLockState.locked;
            SetLockRectMoveVisible(!discovered);
            markerCom.lockedText.Visible = !discovered;
        }
    }

    public void UnLock()
    {
        LockShown = MisLockState.unlock;
        HideLockFrame();
    }

    /// <summary>
    /// Call it after SetInfo, which clears the choice, and after the arrow is attached, or the
    /// arrow misses it.
    /// </summary>
    internal void Choose(bool on)
    {
        isChosen = on;
        if (radarItem is not null)
            radarItem.IsWanted = on;
    }

    public void HideLockFrame() => SetLockRectMoveVisible(false);

    public void SetLockRectMoveVisible(bool on)
    {
        if (FrameOf(lockAni) is { } frame)
            frame.Visible = on;
        // Hidden in both cases; Locked() turns the word on again after this call, so the order
        // there matters.
        markerCom.lockedText.Visible = false;
    }

    public void SetDiscoveryLockVisible(bool on)
    {
        if (!on)
            return;
        markerCom.discoveryText.Visible = markerCom.discoveryIcon.Visible = true;
        SetBloodBarVisible(false);
    }

    public void DiscoveryLockText(int percent, string? text, Colour colour)
    {
        markerCom.discoveryText.Visible = text is not null;
        markerCom.discoveryText.Text = text ?? "";
        markerCom.discoveryText.Colour = colour;
        // 40 fills 0.4 of the progress, while 0 keeps the last fill. Only Known and SetInfo empty
        // it.
        if (percent != 0)
            markerCom.discoveryProgress.FillAmount = percent / 100f;
    }

    /// <summary>
    /// The order of the cases counts: a Weakness has the ground frame on either side, air defence
    /// and radar only as enemies. Otherwise they fall through to the neutral frame.
    /// </summary>
    void ChooseStyle(UnitSpecificType kind, bool enemy)
    {
        FightPage.TargetMarker m = markerCom;
        // Indices into lockAnis, in the order in which Init fills it; −1 stands for no animation.
        var (enemyAni, groundAni, strongholdAni) = (0, 1, 2);
        (UiGroup? frame, int ani) = kind switch
        {
            UnitSpecificType.Weakness => (m.groundFrame, groundAni),
            UnitSpecificType.AirDefenseGun or UnitSpecificType.AirDefenceMissile or UnitSpecificType.RadarUnit when enemy => (m.groundFrame, groundAni),
            UnitSpecificType.StrongholdPvp => (m.strongholdFrame, strongholdAni),
            UnitSpecificType.Lighthouse or UnitSpecificType.WarShip => ((UiGroup?)null, -1),
            _ when enemy => (m.enemyFrame, enemyAni),
            _ => (m.neutralFrame, -1),
        };
        // Null for the other frames, whose size ShowDetail then leaves alone.
        mark = frame == m.enemyFrame ? m.enemyMark : frame == m.groundFrame ? m.groundMark : null;
        foreach (UiGroup each in (ReadOnlySpan<UiGroup>)[m.enemyFrame, m.groundFrame, m.strongholdFrame, m.neutralFrame])
            each.Visible = each == frame;
        // All three are hidden, because HideLockFrame reaches only the animation that is current.
        m.enemyLockAni.Visible = m.groundLockAni.Visible = m.strongholdLockAni.Visible = false;
        lockAni = ani >= 0 ? lockAnis[ani] : null;
        m.distanceText.Visible = kind is not (UnitSpecificType.StrongholdPvp or UnitSpecificType.Lighthouse or UnitSpecificType.WarShip);
    }

    static UiObject? FrameOf(TargetLockAni? ani) => ani is null ? null : UiObject.Of(ani.Object);
}
