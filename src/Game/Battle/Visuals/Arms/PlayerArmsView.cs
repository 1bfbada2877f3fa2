using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Appearance and sounds of the player's weapons: missiles below the wings, and the sound of the cannon.</summary>
public sealed class PlayerArmsView : Component
{
    /// <summary>Pitch at which the recorded loop of the cannon sounds right.</summary>
    const float CannonPitch = 1.6f;

    /// <summary>Seconds of firing below which the softer echo is played.</summary>
    const float ShortBurst = 0.3f;

    static readonly Vector3 shieldPlace = new(0f, 0f, -0.8f), shieldScale = new(0.8f);

    MyPlaneBehaviour? plane;
    SoundSource? cannonAudio;
    double firesSince;

    protected override void OnAwake()
    {
        this.Listen(FightConst.PLAYER_CREATED, created =>
        {
            if (created == Object)
                Dress();
        });
        this.Listen(FightConst.MISSILES_MOUNTED, MountArms);
        // any part of the plane that can drop things may cause this event, also later in the battle
        this.Listen(Constant.LOCK_CAMERA, _ => Object.GetOrAdd<Projection>());
    }

    protected override void OnLateUpdate()
    {
        if (plane is not null)
            CannonSound(plane.Fires);
    }

    protected override void OnRelease() => cannonAudio?.Object.Destroy();

    void Dress()
    {
        plane = Get<MyPlaneBehaviour>();
        SceneObject model = Get<PlayerPlaneCompentMgr>()!.RealModel;
        PlanePaint.Wear(PlaneModels.Fly(model), FightUnitsInfo.Instance.Pilot.SkinId);
        PlaneOutSideCtrl.AttachPlaneEffect(Object);
        PlaneOutSideCtrl.AttachPointEffects(model);
        PlaneLife.GiveToPlayer(model);
        model.Add<CloakShow>().Follow(plane!);
        Object.Add(new ShieldShow { On = model, Place = shieldPlace, Size = shieldScale });
    }

    void MountArms()
    {
        if (plane?.Arms is not { } arms)
            return;
        bool shown = PlaneConfigureMgr.Instance.GetPlaneCode(plane.PlaneName)?.showMissile != false;
        string missile = plane.missilePropertyToAir.id;
        if (shown)
            RefreshNormalMissile(arms.Missiles, missile);
        for (int slot = 1; slot <= PlaneArms.Slots; slot++)
        {
            if (arms.Special(slot) is { } special && (shown || special is OilEquipmentBehaviour))
                PlaneOutSideCtrl.MountModel(special.specialData, special.Mount.Left, special.Mount.Right, special.Rails, missile);
        }
    }

    /// <summary>Shows the ordinary missiles, but not on the extra rails, which belong to a special weapon.</summary>
    static void RefreshNormalMissile(NormalMissiles missiles, string kind) =>
        PlaneOutSideCtrl.MountMissiles(missiles.Rails.Take(NormalMissiles.UsualCapacity), kind);

    void CannonSound(bool fires)
    {
        if (fires == cannonAudio is { IsPlaying: true })
            return;
        if (!fires)
        {
            cannonAudio!.Stop();
            ASHelper.PlaySound(Clock.Time - firesSince < ShortBurst ? SoundKey.CannonTailShort : SoundKey.CannonTail);
            return;
        }
        cannonAudio ??= new SceneObject("Cannon sound").Add(new SoundSource
        {
            Clip = ASHelper.LoadClip(SoundKey.CannonLoop), Pitch = CannonPitch, Loop = true,
        });
        cannonAudio.Volume = ASHelper.GetRawVolume(SoundKey.CannonLoop);
        cannonAudio.Play();
        firesSince = Clock.Time;
    }
}
