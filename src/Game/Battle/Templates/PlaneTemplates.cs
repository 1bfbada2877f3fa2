/*
 * Registers the looks of planes. Some templates are built from nothing, such as the plain models,
 * the lamp and the shield; others dress a body that already exists. Piloted dresses a plane with
 * model, wounds and trails. Rig extends the player's rig with effects and a chain of nested
 * objects that ends in the camera. Chain and Effect are helpers for Rig.
 */
using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Templates of planes: their models, the effects of the computer's planes, and cameras and effects of the player's plane.</summary>
sealed class PlaneTemplates : IContent
{
    /// <summary>Position of the sonic boom's cloud.</summary>
    static readonly Vector3 boomPlace = new(0f, 0f, 5f);

    public void Register(Session session)
    {
        // The model is fetched inside the function, so registering builds none. Each plane is
        // named RealModel, the name by which Rig looks for the model.
        foreach (string name in Fleet.Plans.Keys)
            Templates.Register(FightConst.PATH_PLANE_MODEL + name, () => PlaneModels.Get(name).Place(null, PlayerRig.RealModel));
        Templates.Dress(FightConst.PATH_PLANE_BODY, Piloted);
        Templates.Dress(FightConst.PATH_PLAYER_RIG, Rig);
        Templates.Register(FightConst.PATH_PLANE_EFFECT, Air);
        Templates.Register(FightConst.PATH_POINT_EFFECT + "lamp", Lamp);
        Templates.Register(FightConst.PATH_POINT_EFFECT + "muzzle", Muzzle);
        Templates.Register(FightConst.PATH_SHIELD_EFFECT, Shield);
    }

    static void Piloted(SceneObject plane, string name)
    {
        // The model goes below the bank pivot, so it tilts with the pivot while the plane object
        // itself does not.
        SceneObject model = PlaneModels.Get(name).Place(plane.Find(PlaneAICtrl.BankPivot));
        // These planes are shown in flight, so the wheels are removed if the model has any.
        if (model.FindDeep(PlaneParts.Wheels) is { } gear)
            gear.Destroy();
        plane.Add<PlaneWounds>();
        plane.Add(Trails.Contrail());
        plane.Add<PlaneLook>();
    }

    /// <summary>
    /// Expects a rig that already contains FightRotate, with a parent, and RealModel. The order
    /// matters: aero moves one level down with each object added, and whatever is attached to it
    /// lands at the level reached by then.
    /// </summary>
    static void Rig(SceneObject rig, string name)
    {
        SceneObject fightRotate = rig.FindDeep(PlayerRig.FightRotate)!;
        SceneObject boom = Effect(PlayerRig.SonicBoom, fightRotate, Fumes.Puff(7f, new Vector3(0.95f, 0.97f, 1f), 0.5f) with { Heat = 0f, Follows = true });
        boom.LocalPosition = boomPlace;
        SceneObject aero = Chain(rig, PlayerRig.CameraOffset, PlayerRig.CameraAero);
        // Attached before the shake objects are made, so the speed lines are not moved by them.
        Effect(PlayerRig.SpeedLines, aero, Trails.AirFlow(), looping: true);
        Weather.Shreds().SetParent(fightRotate.Parent!, keepWorldPose: false);
        // Each kind of shake gets its own object inside the previous one. A child's pose is
        // relative to its parent, so several shakes and the kick can act at once and add up at the
        // camera, without overwriting each other.
        foreach (CamShakeEffect kind in Enum.GetValues<CamShakeEffect>())
        {
            aero = new SceneObject($"Shake{kind}", aero);
            aero.Add(new CamShakeCtrl { type = kind });
        }
        aero = new SceneObject("Kick", aero);
        aero.Add<CannonKick>();
        SceneObject eye = Chain(aero, PlayerRig.CameraPivot, PlayerRig.Camera);
        // The camera starts disabled, so building the rig does not change the view.
        eye.Add<Camera>().Enabled = false;
        eye.Add<CameraAdjust>();
        eye.Add<MovePlayerCam>();
        // A sibling of the camera below CameraPivot: it shares the shakes and the kick, but not
        // the camera's own movement.
        new SceneObject(PlayerRig.NosePoint, eye.Parent!);
        rig.Add<PlayerPlaneView>();
        rig.Add<PlayerArmsView>();
        rig.Add(new PlaneWounds { Own = rig.FindDeep(PlayerRig.RealModel) });
        rig.Add(new PlaneScorch { Model = rig.FindDeep(PlayerRig.RealModel)! });
    }

    /// <summary>
    /// Nests two new objects below the parent and returns the lower one, so that the caller can
    /// continue the chain.
    /// </summary>
    static SceneObject Chain(SceneObject parent, string upper, string lower) => new(lower, new SceneObject(upper, parent));

    static SceneObject Effect(string name, SceneObject parent, ParticleKind kind, bool looping = false)
    {
        // Created inactive: the effect stays hidden until other code activates it by its name.
        var made = new SceneObject(name, parent) { Active = false };
        made.Add(new ParticleSystem(kind, looping));
        return made;
    }

    /// <summary>Creates a few streaks of air, which show the speed of the plane.</summary>
    static SceneObject Air()
    {
        var air = new SceneObject("Air");
        air.Add(new ParticleSystem(Trails.AirFlow() with { Rate = 7f }, looping: true));
        air.Add<PlayerPlaneAirFlowCtrl>();
        return air;
    }

    static SceneObject Lamp()
    {
        var lamp = new SceneObject("Lamp");
        lamp.Add(new Billboard { Shape = SpeckShape.Glow, Size = 0.35f, Colour = new Colour(1.6f, 0.35f, 0.2f) });
        return lamp;
    }

    static SceneObject Muzzle()
    {
        SceneObject flash = Explosions.OwnMuzzle();
        flash.Add<Replay>();
        return flash;
    }

    static SceneObject Shield()
    {
        var shield = new SceneObject("Shield");
        shield.Add<ShieldRim>();
        return shield;
    }
}
