namespace Saltwing.Battle;

/// <summary>What flies off a plane, by the name of its pool: the body that touches things, and what it does there.</summary>
public sealed class WeaponBodies : IContent
{
    public void Register(Session session)
    {
        Pool(FightConst.POOL_MISSILE, static () =>
        {
            SceneObject missile = Flying("Missile");
            missile.Tag = FightConst.TAG_MISSILE;
            missile.Add(new MisBehaviorWrap { misObj = new SceneObject("Model", missile), boxCollider = missile.Add(new Collider()) });
            return missile;
        });
        Pool(FightConst.POOL_BULLET, static () =>
        {
            SceneObject round = Flying("Round");
            round.Add(new BulletBehaviour { myCollider = round.Add(new Collider()) });
            return round;
        });
        Pool(FightConst.POOL_ARTILLERY_SHELL, static () =>
        {
            SceneObject shell = Flying("Shell");
            shell.Add(new ArtilleryShellMove { myCollider = shell.Add(new Collider()) });
            return shell;
        });
        Pool(FightConst.POOL_FAKE_BULLET, static () =>
        {
            SceneObject tracer = Flying("Tracer");
            tracer.Add<FakeBullet>();
            return tracer;
        });
        Pool(FightConst.POOL_FLAME_MISSILE, Flare);
        Pool(FightConst.POOL_FLARE, Flare);
    }

    static SceneObject Flare()
    {
        SceneObject flare = Flying("Flare");
        flare.Tag = FightConst.TAG_FLARE;
        flare.Add(new Collider { Shape = ColliderShape.Sphere, Size = new Vector3(3f) });
        flare.Add<FlameMissileTracer>();
        return flare;
    }

    static void Pool(string pool, Func<SceneObject> build) => Templates.Register(BodyPaths.PoolTemplate + pool, build);

    static SceneObject Flying(string name) => new(name) { Layer = FightConst.LAYER_17 };
}
