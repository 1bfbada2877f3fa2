/*
 * Runs the throttle frame by frame: OnUpdate works out the speed gained or lost by diving or
 * climbing, then picks a branch from the three release flags and speedState. The branches move
 * speed, zoom and engine pitch through EaseSpeed, and some also adjust the turn rate or drain
 * energy. EaseSpeed only reads the start, goal and duration of an ease, so these must be set
 * before a state begins to run here.
 */
namespace Saltwing.Game;

/// <summary>What the throttle does each frame: speed, energy, turning, the sound and the look of it.</summary>
public sealed partial class SpeedCtrl
{
    const float BoostPitch = 2.5f, SlowPitch = 0.8f, CruisePitch = 1f;

    float pitchVelocity;

    protected override void OnUpdate()
    {
        if (rig is null)
            return;
        // Measured from straight up, so 90 is level and gives zero below. At 120 degrees, a dive,
        // a third of playerSpeed times the tuning value is added; at 60 the same amount is taken
        // away.
        float nose = Space.Angle(Object.Forward, Vector3.UnitY);
        currentGravitySpeed = (nose - 90f) / 90f * playerSpeed * PlayerArgsMgr.GetInst().GetSpeedCtrlValue();
        if (boostReleased && slowReleased && hoverReleased)
        {
            if (speedState != SpeedCtrlType.none)
            {
                EaseSpeed(CruisePitch);
                Messenger.BroadcastEvent(FightConst.SPEED_NORMAL_STEP);
                TurnLike(baseRotSpeed);
            }
            ShowSpeedLines(false);
            return;
        }
        switch (speedState)
        {
            case SpeedCtrlType.up:
                EaseSpeed(BoostPitch);
                Messenger.BroadcastEvent(FightConst.SPEED_UP_STEP);
                DrainBoostEnergy();
                ShowSpeedLines(!rig.playerControl.IsSA && speedUp);
                break;
            case SpeedCtrlType.down:
                EaseSpeed(SlowPitch);
                Messenger.BroadcastEvent(FightConst.SPEED_DOWN_STEP);
                TurnLike(baseRotSpeed + new Vector2(SlowRotBonus));
                ShowSpeedLines(false);
                break;
            case SpeedCtrlType.hover:
                EaseSpeed(BoostPitch);
                DrainHoverEnergy();
                // X glides to its hover value, while Y drops to zero at once.
                rotSpeed = new Vector2(Smooth.Damp(rotSpeed.X, baseRotSpeed.X * hoverRotFactor, ref rotVelocity.X, RotSmoothTime, Clock.Delta), 0f);
                ShowSpeedLines(false);
                break;
        }
    }

    void EaseSpeed(float enginePitch)
    {
        // The clamp keeps the speed at wanted once easeDuration has passed, however long the state
        // lasts.
        float t = Math.Clamp((float)(Clock.Time - easeStart) / easeDuration, 0f, 1f);
        current = EaseTween.EaseOutCubic(easeFrom, wanted, t);
        zCam.currentZoomForward = EaseTween.EaseOutCubic(zoomFrom, zoomTo, t);
        rig.planeAudioSource.Pitch = Smooth.Damp(rig.planeAudioSource.Pitch, enginePitch, ref pitchVelocity, easeDuration, Clock.Delta);
        // Counts time, not speed: the message goes out once, when 95% of the ease has passed with
        // hover still held.
        if (speedState == SpeedCtrlType.hover && t >= 0.95f && !hoverReleased && !hoverReadySent)
        {
            hoverReadySent = true;
            Messenger.BroadcastEvent(Constant.MSG_HoverEnterInvisible);
        }
        // Clearing the flag makes the boom sound once, although current may stay above the
        // threshold for many frames.
        if (sonicBoomPending && current >= top * SonicBoomRatio)
        {
            sonicBoomPending = false;
            rig.ShowSonicBoom();
            ASHelper.PlaySound(SoundKey.SonicBoom);
        }
    }

    void TurnLike(Vector2 wantedRot)
    {
        float dt = Clock.Delta;
        rotSpeed = new Vector2(
            Smooth.Damp(rotSpeed.X, wantedRot.X, ref rotVelocity.X, RotSmoothTime, dt),
            Smooth.Damp(rotSpeed.Y, wantedRot.Y, ref rotVelocity.Y, RotSmoothTime, dt));
    }

    void DrainBoostEnergy()
    {
        if (!speedUp)
            return;
        PlaneAttribute own = plane.planeProperty;
        own.Energy -= Clock.Delta * PlayerArgsMgr.GetInst().GetBoostEnergyUse();
        if (own.Energy > 0f)
            return;
        own.Energy = 0f;
        // With hover released too, these flags send the next OnUpdate into the cruise branch.
        boostReleased = slowReleased = true;
        BackToCruise();
        Messenger.BroadcastEvent(Constant.MSG_UpSpeedOutOfEnergy);
    }

    /// <summary>
    /// Unlike the boost, this changes no flag or state when energy runs out; it only sends the
    /// message.
    /// </summary>
    void DrainHoverEnergy()
    {
        PlaneAttribute own = plane.planeProperty;
        own.Energy -= Clock.Delta * PlayerArgsMgr.GetInst().GetBoostEnergyUse() * hoverEnergyFactor;
        if (own.Energy <= 0f)
            Messenger.BroadcastEvent(Constant.MSG_HoverOutOfEnergy);
    }

    void ShowSpeedLines(bool on)
    {
        // A false result means that no shake message is sent.
        if (!rig.SetSpeedLines(on))
            return;
        Messenger.BroadcastEvent(on ? FightConst.CAM_SHAKE : FightConst.CAM_SHAKE_END, CamShakeEffect.Speed);
    }
}
