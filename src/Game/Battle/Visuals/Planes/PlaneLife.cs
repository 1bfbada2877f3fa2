/*
 * Finds parts of a plane's model by name and hangs the components on them that make them move,
 * glow or leave trails. Give does this for any plane. GiveToPlayer calls Give itself and then adds
 * what is worth seeing from close by, so a caller needs just one of the two. Parts that a model
 * lacks are skipped, so models with different parts can share this code.
 */
using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Adds movement, flames and trails to the named parts of a plane's model.</summary>
public static class PlaneLife
{
    const float ShaftWidth = 0.16f, ShaftLength = 4.91f;

    static readonly Colour shaft = new(0.5f, 0.36f, 0.8f, 0.35f);

    /// <summary>
    /// X is the angle at full sideways stick and Y at full stick up or down, in degrees. Sides are
    /// given unmirrored, because WingRot flips the signs itself. The air brake needs no angle, as
    /// WingRot has a fixed one for it.
    /// </summary>
    static readonly (string Part, WingRot.WingType Kind, bool Left, Vector3 Angle)[] surfaces =
    [
        (PlaneParts.AileronLeft, WingRot.WingType.Wing, true, new(20f, 0f, 0f)),
        (PlaneParts.AileronRight, WingRot.WingType.Wing, false, new(20f, 0f, 0f)),
        (PlaneParts.ElevatorLeft, WingRot.WingType.HorizontalTrail, true, new(5f, 13f, 0f)),
        (PlaneParts.ElevatorRight, WingRot.WingType.HorizontalTrail, false, new(5f, 13f, 0f)),
        (PlaneParts.CanardLeft, WingRot.WingType.FrontHorizontalTrail, true, new(4f, 13f, 0f)),
        (PlaneParts.CanardRight, WingRot.WingType.FrontHorizontalTrail, false, new(4f, 13f, 0f)),
        (PlaneParts.RudderLeft, WingRot.WingType.VerticalTrail, true, new(16f, 0f, 0f)),
        (PlaneParts.RudderRight, WingRot.WingType.VerticalTrail, false, new(16f, 0f, 0f)),
        (PlaneParts.RudderMiddle, WingRot.WingType.VerticalTrail, false, new(16f, 0f, 0f)),
        (PlaneParts.AirBrake, WingRot.WingType.Spoiler, false, default),
    ];

    /// <summary>Adds the effects that all planes have.</summary>
    public static void Give(SceneObject model)
    {
        PlayerPlaneTrail? left = Trail(model, PlaneParts.WingTipLeft), right = Trail(model, PlaneParts.WingTipRight);
        // The trails are linked only as a pair; with one wing tip missing, the other trail stays
        // without a partner.
        if (left is not null && right is not null)
            (left.Partner, right.Partner) = (right, left);
        AddToEach<PropellerRotate>(model, PlaneParts.Propeller);
    }

    /// <summary>Adds the effects of the player's plane, which is seen from close by: control surfaces, engines and clouds.</summary>
    public static void GiveToPlayer(SceneObject model)
    {
        Give(model);
        foreach (var (part, kind, isLeft, angle) in surfaces)
            model.FindDeep(part)?.Add(new WingRot { rudderType = kind, isLeft = isLeft, rotAngle = angle });
        foreach (string nozzle in (ReadOnlySpan<string>)[PlaneParts.NozzleLeft, PlaneParts.NozzleRight, PlaneParts.NozzleMiddle])
        {
            // The negative length, −9.82, makes the beam run backwards out of the nozzle.
            // EngineCtrl later collects these beams when it starts and scales their lengths with
            // the speed, so they have to be in place before that.
            if (model.FindDeep(nozzle) is { } place)
                new SceneObject("Shaft", place).Add(new Beam { Length = -ShaftLength * 2f, Width = ShaftWidth, Colour = shaft });
        }
        // Without a mesh the material is null, and EngineFlame then leaves out the glow.
        model.Add(new EngineFlame { engine = model.GetBelow<MeshRenderer>()?.Material });
        model.Add<EngineCtrl>();
        AddToEach<TailpipeControl>(model, PlaneParts.Petals);
        AddToEach<EjectorAnimation>(model, PlaneParts.Ejector);
        // The right wing tip's distance from the middle sets the width of the clouds; 6 serves for
        // models without that part.
        float span = model.FindDeep(PlaneParts.WingTipRight)?.LocalPosition.X ?? 6f;
        SceneObject clouds = Trails.WingClouds(span);
        clouds.SetParent(model, keepWorldPose: false);
        model.Add(new WingCloudEffect { effect = clouds });
        model.Add<LowFlight>();
    }

    static void AddToEach<T>(SceneObject part, string name) where T : Component, new()
    {
        // Goes on below a match, so several propellers or petals of the same name each get their
        // own component, while FindDeep yields a single part.
        if (part.Name == name)
            part.Add<T>();
        foreach (SceneObject child in part.Children)
            AddToEach<T>(child, name);
    }

    static PlayerPlaneTrail? Trail(SceneObject model, string tip) => model.FindDeep(tip)?.Add<PlayerPlaneTrail>();
}
