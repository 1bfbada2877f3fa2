/*
 * Registers the looks of missiles, rounds, bombs, flares, wrecks and other things that are fired
 * or dropped. Three helpers divide the work: Pool registers a function that builds the whole
 * object, Dress adds looks to a body made elsewhere, and Body is a Dress that only places a model.
 * All three prefix the pool's name with the same path. BurstTemplates uses Pool too.
 */
using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Templates of everything that planes fire or drop, by the names of their pools.</summary>
sealed class WeaponTemplates : IContent
{
    /// <summary>Size of tracers. They are larger than in reality, because the pilot looks along their path and has to see where they go.</summary>
    const float TracerSize = 3.2f;

    static readonly Vector3 areaLight = new(1.3f, 0.3f, 0.12f), chainLight = new(0.3f, 0.8f, 1.4f);

    /// <summary>
    /// Relative to the torpedo's body: half a unit up and three forward.
    /// </summary>
    static readonly Vector3 torpedoHead = new(0f, 0.5f, 3f);

    static readonly Colour torpedoLight = new(1.6f, 0.1f, 0.05f);

    public void Register(Session session)
    {
        // One registration serves a whole family of missiles; the id passed to the function
        // selects the model.
        Templates.RegisterFamily(FightConst.PATH_MISSILE_MODEL, id => MissileLook.ModelOf(id).Place());
        Dress(FightConst.POOL_MISSILE, missile =>
        {
            // The look belongs on misObj, the missile's shape, and not on the pooled object around
            // it. MisBehaviorWrap must therefore be on the body before it is dressed.
            SceneObject shape = missile.Get<MisBehaviorWrap>()!.misObj;
            shape.Add<MissileLook>();
            shape.Add<FlyBy>();
        });
        Templates.RegisterFamily(FightConst.PATH_CANNON_MODEL, DisplayModels.Cannon);
        // The three trails differ only in width and light; null stands for a trail without light.
        Pool(FightConst.POOL_TORPEDO, () => Trail(1f, null));
        Pool(FightConst.POOL_87, () => Trail(1.4f, areaLight));
        Pool(FightConst.POOL_88, () => Trail(0.9f, chainLight));
        Dress(FightConst.POOL_BULLET, Tracer);
        Dress(FightConst.POOL_FAKE_BULLET, Tracer);
        Pool(FightConst.POOL_PLANE_WRECK, Wreck);
        Pool(Parachute.Pool, Parachute.Make);

        Dress(FightConst.POOL_FLAME_MISSILE, Flare);
        Dress(FightConst.POOL_FLARE, Flare);
        Body(FightConst.POOL_SPECIAL_UAV, () => Missiles.Get("drone"));
        Body(FightConst.POOL_ROCKET_SHELL, () => Missiles.Rocket);
        Body(FightConst.POOL_OIL_DROP, () => Missiles.Get("tank"));
        // The model has to be placed first, because DropCanopy gets the canopy that is found among
        // the placed parts.
        Dress(FightConst.POOL_SUPPLIES, drop => drop.Add(new DropCanopy { Canopy = Missiles.Supplies.Place(drop).Find(Missiles.Canopy)! }));
        Body(FightConst.POOL_STORY5_EXTRA, () => Missiles.FlashBomb);
        Dress(FightConst.POOL_STORY_EXTRA, Torpedo);
        Dress(FightConst.POOL_UNUSED_69, Torpedo);
        Dress(FightConst.POOL_ARTILLERY_SHELL, Shell);
    }

    internal static void Pool(string pool, Func<SceneObject> build) => Templates.Register(BodyPaths.PoolTemplate + pool, build);

    static void Dress(string pool, Action<SceneObject> put) => Templates.Dress(BodyPaths.PoolTemplate + pool, (body, _) => put(body));

    /// <summary>
    /// Takes a function, so that the model is fetched when a body is dressed and not during
    /// registration.
    /// </summary>
    static void Body(string pool, Func<Model> model) => Dress(pool, body => model().Place(body));

    /// <summary>Adds the model of a torpedo and a red light on its head, because little else of it can be seen above the water.</summary>
    static void Torpedo(SceneObject torpedo)
    {
        // The model and the light are attached to torpedoModel, so they follow that part if it
        // moves relative to the torpedo.
        SceneObject body = torpedo.Get<TorpedoManager>()!.torpedoModel;
        Missiles.Torpedo.Place(body);
        new SceneObject("Red head", body) { LocalPosition = torpedoHead }.Add(new Billboard { Shape = SpeckShape.Glow, Size = 2f, Colour = torpedoLight });
    }

    /// <summary>
    /// The width scales the rocket trail. MisTailing is added here, so every missile trail pool
    /// gets it.
    /// </summary>
    static SceneObject Trail(float size, Vector3? light)
    {
        SceneObject trail = Trails.Rocket(size, light);
        trail.Add<MisTailing>();
        return trail;
    }

    static void Tracer(SceneObject round) => round.Add(Trails.Tracer(TracerSize));

    /// <summary>
    /// A shell is a model with the same tracer as a bullet, plus a glow.
    /// </summary>
    static void Shell(SceneObject shell)
    {
        Missiles.ArtilleryShell.Place(shell);
        Tracer(shell);
        shell.Add<ShellGlow>();
    }

    /// <summary>
    /// Builds an object with two nested pivots, pitch outside and roll inside, so that each
    /// rotation has an object of its own. They are made before OtherDropEffect is added, whose
    /// constants name them. The fire hangs on the wreck itself, outside both pivots, and so does
    /// not tumble with them.
    /// </summary>
    static SceneObject Wreck()
    {
        var wreck = new SceneObject("Wreck") { Layer = FightConst.LAYER_17 };
        _ = new SceneObject(OtherDropEffect.RollPivot, new SceneObject(OtherDropEffect.PitchPivot, wreck));
        Trails.Burning(2.6f).SetParent(wreck, keepWorldPose: false);
        wreck.Add(new Collider { Size = new Vector3(5f) });
        wreck.Add<OtherDropEffect>();
        return wreck;
    }

    /// <summary>
    /// The trail keeps its local pose, so it sits at the flare wherever the flare is.
    /// </summary>
    static void Flare(SceneObject flare) => Trails.Flare().SetParent(flare, keepWorldPose: false);
}
