/*
 * Turns a held trigger into rounds, heat, flash and sound. OnCannonFire only stores the trigger;
 * Cannon, called step by step, reads it and either fires and heats or leaves the step to
 * CoolCannon. SendHeat and CannonSound derive the gauge and the loop from the same fields.
 */
namespace Saltwing.Game;

/// <summary>The cannon: fires while the trigger is held, heats up, and blocks for a while when it is too hot.</summary>
public sealed partial class MyPlaneBehaviour
{
    /// <summary>The loop of the cannon was written for this pitch.</summary>
    const float CannonPitch = 1.6f;

    SceneObject gunPoint = null!;
    SceneObject? muzzleFlash;
    SoundSource? cannonAudio;
    bool trigger, overheated;
    /// <summary>
    /// Heat is counted in seconds of firing. The -1 lies outside the 0 to 1 of a share, so the
    /// first SendHeat does broadcast.
    /// </summary>
    float heat, coolDown, lastHeatSent = -1f;
    RateOfFire rounds;

    public override void Cannon()
    {
        float dt = Clock.Delta;
        ShowMuzzleFlash(false);
        if (overheated || !trigger)
        {
            CoolCannon(dt);
            return;
        }
        if (heat >= cannonProperty.durarion)
        {
            overheated = true;
            coolDown = cannonProperty.cd;
            ASHelper.PlaySound(SoundKey.CannonOverheat);
            return;
        }
        // Heat rises for as long as the trigger is held, also in steps where no round is due.
        heat += dt;
        if (!rounds.Fires(Clock, cannonProperty.frequency))
            return;
        FireBullet(gunPoint);
        ShowMuzzleFlash(true);
        GameDataManager.UseItem(WeaponType.Cannon, cannonProperty.id, 1);
        Messenger.BroadcastEvent(Constant.MSG_InGame_WeaponCousume, WeaponType.Cannon);
    }

    /// <summary>A flash lasts one frame of each shot.</summary>
    void ShowMuzzleFlash(bool on)
    {
        if (on)
            muzzleFlash ??= Templates.Create(FightConst.PATH_POINT_EFFECT + "muzzle", gunPoint);
        if (muzzleFlash is not null)
            muzzleFlash.Active = on;
    }

    void CoolCannon(float dt)
    {
        if (!overheated)
        {
            // Cools as fast as it heats: 3 seconds of fire and 1 of rest leave 2.
            heat = MathF.Max(heat - dt, 0f);
            return;
        }
        // An overheated cannon waits out the full cd, then starts from zero. If the trigger is
        // still held, it fires again without a new press.
        coolDown -= dt;
        if (coolDown > 0f)
            return;
        overheated = false;
        heat = 0f;
    }

    void OnCannonFire(bool on)
    {
        // Only the change from released to held counts, so repeated messages do not repeat the
        // signal.
        bool pressed = on && !trigger;
        trigger = on;
        if (!pressed)
            return;
        if (overheated)
            ASHelper.PlaySound(SoundKey.CannonOverheat);
        else
            Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
    }

    void SendHeat()
    {
        float share = Smooth.Clamp01(heat / cannonProperty.durarion);
        if (share == lastHeatSent)
            return;
        lastHeatSent = share;
        Messenger.BroadcastEvent(FightConst.CANNON_HEAT, share);
    }

    void CannonSound()
    {
        bool fires = trigger && !overheated && heat < cannonProperty.durarion;
        if (cannonAudio is null && !fires)
            return;
        if (cannonAudio is null)
        {
            cannonAudio = new SceneObject("Cannon sound").Add<SoundSource>();
            cannonAudio.Clip = ASHelper.LoadClip(SoundKey.CannonLoop);
            cannonAudio.Pitch = CannonPitch;
        }
        // Loop still holds the last call's state, so the tail sounds once, when firing stops.
        if (cannonAudio.Loop && !fires)
            ASHelper.PlaySound(SoundKey.CannonTail);
        cannonAudio.Loop = fires;
        if (!fires)
            return;
        cannonAudio.Volume = ASHelper.GetVolume(SoundKey.CannonLoop);
        if (!cannonAudio.IsPlaying)
            cannonAudio.Play();
    }
}
