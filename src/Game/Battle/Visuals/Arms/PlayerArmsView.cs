using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The arms of the player's plane as he sees and hears them: missiles below the wings, the roar of the cannon.</summary>
public sealed class PlayerArmsView : Component
{
    /// <summary>The loop of the cannon was written for this pitch.</summary>
    const float CannonPitch = 1.6f;

    /// <summary>A shorter burst leaves a softer echo.</summary>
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
        // whatever drops things, and whenever it became able to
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

    /// <summary>Extra rails are a special weapon's.</summary>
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
