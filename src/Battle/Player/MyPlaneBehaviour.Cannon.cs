namespace Saltwing.Battle;

/// <summary>The cannon: fires while the trigger is held, heats up, and blocks for a while when it is too hot.</summary>
public sealed partial class MyPlaneBehaviour
{
    const float Convergence = 600f;

    SceneObject gunPoint = null!;
    bool trigger, overheated;
    float heat, coolDown, lastHeatSent = -1f;
    RateOfFire rounds;

    /// <summary>Muzzles of the gun pods, or null if the plane has none.</summary>
    public SceneObject? specialGunA { get; set; }

    public SceneObject? specialGunB { get; set; }

    /// <summary>True while the cannon is firing.</summary>
    public bool Fires => trigger && !overheated && heat < cannonProperty.durarion;

    public override void Cannon()
    {
        float dt = Clock.Delta;
        if (overheated || !trigger)
        {
            CoolCannon(dt);
            return;
        }
        if (heat >= cannonProperty.durarion)
        {
            overheated = true;
            coolDown = cannonProperty.cd;
            Messenger.Tell(new Heard(SoundKey.CannonOverheat));
            return;
        }
        heat += dt;
        if (!rounds.Fires(Clock, cannonProperty.frequency))
            return;
        FireBullet(gunPoint);
        if (cannonProperty.specialLoaded)
        {
            FireSpecial(specialGunA);
            FireSpecial(specialGunB);
        }
        Messenger.BroadcastEvent(Constant.MSG_InGame_WeaponCousume, WeaponType.Cannon);
    }

    /// <summary>Fires a gun pod below a wing. It is turned inwards, so that its rounds meet those of the nose at the convergence distance.</summary>
    void FireSpecial(SceneObject? gun)
    {
        if (gun is null)
            return;
        gun.Forward = gunPoint.Position + gunPoint.Forward * Convergence - gun.Position;
        FireBullet(gun, special: true);
    }

    void CoolCannon(float dt)
    {
        if (!overheated)
        {
            heat = MathF.Max(heat - dt, 0f);
            return;
        }
        coolDown -= dt;
        if (coolDown > 0f)
            return;
        overheated = false;
        heat = 0f;
    }

    void OnCannonFire(bool on)
    {
        bool pressed = on && !trigger;
        trigger = on;
        if (!pressed)
            return;
        if (overheated)
            Messenger.Tell(new Heard(SoundKey.CannonOverheat));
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
}
