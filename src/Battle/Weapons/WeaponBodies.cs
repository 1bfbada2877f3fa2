/*
 * Registers, for each pool of released objects, the function that builds one body. Register pairs
 * a pool name with an inline builder or with Torpedo, Drop or Flare, and Pool hands the pair to
 * Templates under a prefixed path. Builders other than the one for POOL_SPECIAL_UAV start from
 * Flying, which sets the layer, and then add their components.
 */
namespace Saltwing.Battle;

/// <summary>Bodies of missiles, rounds, drops and other objects that units release, by the name of their pool.</summary>
public sealed class WeaponBodies : IContent
{
    public void Register(Session session)
    {
        Pool(FightConst.POOL_MISSILE, static () =>
        {
            SceneObject missile = Flying("Missile");
            missile.Tag = FightConst.TAG_MISSILE;
            // The inner Add runs first, so the wrap is created with a collider that is already on
            // the missile. Projectile keeps it from touching rounds, shells, rockets and other
            // missiles.
            missile.Add(new MisBehaviorWrap { misObj = new SceneObject("Model", missile), boxCollider = missile.Add(new Collider { Projectile = true }) });
            return missile;
        });
        Pool(FightConst.POOL_BULLET, static () =>
        {
            SceneObject round = Flying("Round");
            round.Add(new BulletBehaviour { myCollider = round.Add(new Collider { Projectile = true }) });
            return round;
        });
        Pool(FightConst.POOL_ARTILLERY_SHELL, static () =>
        {
            SceneObject shell = Flying("Shell");
            shell.Add(new ArtilleryShellMove { myCollider = shell.Add(new Collider { Projectile = true }) });
            return shell;
        });
        Pool(FightConst.POOL_FAKE_BULLET, static () =>
        {
            // Gets no collider here, unlike a round, which needs one to hit.
            SceneObject tracer = Flying("Tracer");
            tracer.Add<FakeBullet>();
            return tracer;
        });
        Pool(FightConst.POOL_ROCKET_SHELL, static () =>
        {
            SceneObject rocket = Flying("Rocket");
            rocket.Add(new RocketShellBehaviour { myCollider = rocket.Add(new Collider { Projectile = true }) });
            return rocket;
        });
        Pool(FightConst.POOL_SPECIAL_UAV, static () => UnitBody.Build("Wasp", new Vector3(6f, 2f, 5f)));
        Pool(FightConst.POOL_OIL_DROP, static () =>
        {
            SceneObject tank = Flying("Tank");
            tank.Add<OilEquipDorpTracer>();
            return tank;
        });
        // This pool and the next hold torpedoes, which their names do not show.
        Pool(FightConst.POOL_STORY_EXTRA, Torpedo);
        Pool(FightConst.POOL_UNUSED_69, Torpedo);
        Pool(FightConst.POOL_SUPPLIES, static () => Drop("Supplies"));
        Pool(FightConst.POOL_STORY5_EXTRA, static () => Drop("Flash bomb"));
        Pool(FightConst.POOL_FLAME_MISSILE, Flare);
        Pool(FightConst.POOL_FLARE, Flare);
    }

    static SceneObject Torpedo()
    {
        SceneObject torpedo = Flying("Torpedo");
        torpedo.Tag = FightConst.TAG_MISSILE;
        // The collider is not a Projectile, because projectiles do not touch each other and
        // TorpedoManager has to meet missiles. The model is a child object, so StopMissile can
        // hide it separately.
        torpedo.Add(new TorpedoManager
        {
            torpedoModel = new SceneObject("Model", torpedo), boxCollider = torpedo.Add(new Collider { Size = new Vector3(3f, 3f, 10f) }),
        });
        return torpedo;
    }

    static SceneObject Drop(string name)
    {
        SceneObject drop = Flying(name);
        drop.Add(new SuppliesMove { myCollider = drop.Add(new Collider()) });
        return drop;
    }

    static SceneObject Flare()
    {
        SceneObject flare = Flying("Flare");
        flare.Tag = FightConst.TAG_FLARE;
        // A size of 3 gives a radius of 1.5 at a scale of 1. With Projectile left false, missiles
        // can touch the flare.
        flare.Add(new Collider { Shape = ColliderShape.Sphere, Size = new Vector3(3f) });
        flare.Add<FlameMissileTracer>();
        return flare;
    }

    static void Pool(string pool, Func<SceneObject> build) => Templates.Register(BodyPaths.PoolTemplate + pool, build);

    static SceneObject Flying(string name) => new(name) { Layer = FightConst.LAYER_17 };
}
