/*
 * Updates the throttle once a frame: the gravity share of the speed first, then the step of the
 * current state, which eases speed and turn rate and drains energy. With nothing held, a state
 * that is not yet none still eases towards its wanted speed and the base turn rate. Other systems
 * follow through broadcasts, and the flight step adds the gravity share to the player's speed.
 */
namespace Saltwing.Battle;

/// <summary>Per-frame update of the throttle: speed, energy and turn rate.</summary>
public sealed partial class SpeedCtrl
{
    protected override void OnUpdate()
    {
        if (rig is null)
            return;
        if (FightMgr.Inst is { StandsStill: true })
        {
            HideSpeedLines();
            return;
        }
        float nose = Space.Angle(Object.Forward, Vector3.UnitY);
        // The angle from straight up is 90 in level flight, which gives 0. A climb at 45 degrees
        // gives −0.5 times the speed and the configured factor, a vertical dive +1 times them.
        currentGravitySpeed = (nose - 90f) / 90f * playerSpeed * PlayerArgsMgr.Instance.GetSpeedCtrlValue();
        if (Held == SpeedCtrlType.none)
        {
            if (speedState != SpeedCtrlType.none)
            {
                EaseSpeed();
                Messenger.BroadcastEvent(FightConst.SPEED_NORMAL_STEP);
                RestoreRotSpeed();
            }
            HideSpeedLines();
            return;
        }
        switch (speedState)
        {
            case SpeedCtrlType.up: StepBoost(); break;
            case SpeedCtrlType.down: StepSlow(); break;
            case SpeedCtrlType.hover: StepHover(); break;
        }
    }

    void StepBoost()
    {
        EaseSpeedWithBoom();
        Messenger.BroadcastEvent(FightConst.SPEED_UP_STEP);
        DrainBoostEnergy();
        if (speedUp && !rig.playerControl.IsSA)
            ShowSpeedLines();
        else
            HideSpeedLines();
    }

    void StepSlow()
    {
        EaseSpeed();
        Messenger.BroadcastEvent(FightConst.SPEED_DOWN_STEP);
        SlowRotSpeed();
        HideSpeedLines();
    }

    void StepHover()
    {
        EaseSpeed();
        DrainHoverEnergy();
        // X limits yaw and Y pitch, so a hovering plane turns slowly sideways and loses its pitch
        // rate at once.
        realRotSpeed = new Vector2(Smooth.Damp(realRotSpeed.X, baseRotSpeed.X * hoverRotFactor, ref rotVelocity.X, RotSmoothTime, Clock.Delta), 0f);
        HideSpeedLines();
    }

    void EaseSpeed()
    {
        float t = EaseShare;
        current = EaseTween.EaseOutCubic(easeFrom, wanted, t);
        // At 95% of the time the cubic ease has covered about 99.99% of the change, so the speed
        // is practically reached. The flag limits the message to one.
        if (speedState == SpeedCtrlType.hover && t >= 0.95f && !hoverReleased && !hoverReadySent)
        {
            hoverReadySent = true;
            Messenger.BroadcastEvent(Constant.MSG_HoverEnterInvisible);
        }
    }

    void EaseSpeedWithBoom()
    {
        EaseSpeed();
        if (!sonicBoomPending || current < top * SonicBoomRatio)
            return;
        // Cleared so that the boom sounds once, although the speed stays above the threshold in
        // later frames.
        sonicBoomPending = false;
        Messenger.Tell(new SonicBoom(Object));
    }

    void RestoreRotSpeed() => TurnLike(baseRotSpeed);

    /// <summary>Raises the turn rate, because a slow plane turns more quickly.</summary>
    void SlowRotSpeed() => TurnLike(baseRotSpeed + new Vector2(SlowRotBonus));

    /// <summary>
    /// The damping velocity is kept between frames and shared by the states, so a change of target
    /// bends the turn rate smoothly.
    /// </summary>
    void TurnLike(Vector2 wantedRot)
    {
        float dt = Clock.Delta;
        realRotSpeed = new Vector2(
            Smooth.Damp(realRotSpeed.X, wantedRot.X, ref rotVelocity.X, RotSmoothTime, dt),
            Smooth.Damp(realRotSpeed.Y, wantedRot.Y, ref rotVelocity.Y, RotSmoothTime, dt));
    }

    void DrainBoostEnergy()
    {
        if (!speedUp)
            return;
        plane.Energy -= Clock.Delta * PlayerArgsMgr.Instance.GetBoostEnergyUse();
        if (plane.Energy > 0f)
            return;
        // Overshoot is cut to exactly 0 before the return to cruise and the message, so listeners
        // never see the negative remainder.
        plane.Energy = 0f;
        boostReleased = slowReleased = true;
        BackToCruise();
        Messenger.BroadcastEvent(Constant.MSG_UpSpeedOutOfEnergy);
    }

    void DrainHoverEnergy()
    {
        plane.Energy -= Clock.Delta * PlayerArgsMgr.Instance.GetBoostEnergyUse() * hoverEnergyFactor;
        if (plane.Energy <= 0f)
            Messenger.BroadcastEvent(Constant.MSG_HoverOutOfEnergy);
    }

    void ShowSpeedLines()
    {
        // Called in each boosting frame; the flag lets only the first one start the shake, and
        // pairs it with one end message.
        if (!racing)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.Speed);
        racing = true;
    }

    void HideSpeedLines()
    {
        if (racing)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE_END, CamShakeEffect.Speed);
        racing = false;
    }
}
