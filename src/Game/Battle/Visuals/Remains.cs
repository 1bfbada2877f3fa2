using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Ways in which a unit is destroyed.</summary>
public enum Ending { Collapses, Burns, Sinks, Ditches }

/// <summary>Wreck of a unit. It sits on the unit's model and keeps it for a while when the unit is destroyed: burnt out on the ground, sinking in the sea, or
/// black on the ship that carried it.</summary>
public sealed class Remains(Ending ending) : Component
{
    const float SmokeSeconds = 24f, SinkSeconds = 17f, GlideSpeed = 62f, Sink = 95f, FloatSeconds = 60f, CrumbleSeconds = 1.1f, LastSmoke = 16f;

    /// <summary>Width of the fire behind a falling flying boat.</summary>
    const float FallingFire = 16f;

    /// <summary>Degrees by which the barrel of a destroyed gun hangs down, and by which a burnt-out vehicle leans.</summary>
    const float Droop = 16f, Lean = 7f;

    static readonly Colour burnt = new(0.075f, 0.066f, 0.06f);

    readonly List<MeshRenderer> meshes = [];
    float size;

    protected override void OnAwake() => this.Listen(FightConst.UNIT_DEAD, OnUnitDead);

    void OnUnitDead(UnitWrap unit)
    {
        if (Object.GetAbove<UnitWrap>() != unit || unit.unitAction is not SiteBehaviour { LastDamage: not DamageSource.Clear } site
            || site is BuidingUnitAction { isHaveSupplies: true })
            return;
        // a destroyed part stays where it is, and moves with the unit that carried it
        SceneObject? carrier = site.parentAction is SiteBehaviour whole && whole.childUnits.Contains(unit) && whole.Exists() ? Looks(whole.Object) : null;
        Object.SetParent(carrier);
        TakeAlong(unit.Object);
        ApplyWreckMaterial();
        if (carrier is not null)
            Smoke(Vector3.Zero, Math.Clamp(size * 0.4f, 1.5f, 4f));
        else
            Run(ending switch
            {
                Ending.Sinks => GoDown(),
                Ending.Ditches => Alight(),
                _ => BurnOut(),
            });
    }

    /// <summary>Makes the model black and dull, and lets gun barrels hang.</summary>
    void ApplyWreckMaterial()
    {
        Object.Collect(meshes);
        foreach (MeshRenderer mesh in meshes)
        {
            size = MathF.Max(size, (mesh.Mesh?.Radius ?? 0f) * Object.Scale.X);
            (mesh.Material.Tint, mesh.Material.Glow, mesh.Material.Polish) = (burnt, 0f, -1f);
            if (mesh.Object.Name == Turrets.Barrel)
                mesh.Object.LocalRotation = Space.Euler(Droop, 0f, 0f);
        }
    }

    /// <summary>Takes over the models of propellers and racks, which are children of the unit itself, and stops everything that turns or glows.</summary>
    void TakeAlong(SceneObject unit)
    {
        foreach (SceneObject point in unit.Children.ToArray())
        {
            if (point.GetBelow<Collider>() is null)
                point.SetParent(Object);
        }
        var turning = new List<Spin>();
        Object.Collect(turning);
        turning.ForEach(static spin => spin.Destroy());
        var lights = new List<Billboard>();
        Object.Collect(lights);
        lights.ForEach(static light => light.Destroy());
        var wakes = new List<Trail>();
        Object.Collect(wakes);
        wakes.ForEach(static wake => wake.Destroy());
    }

    static SceneObject? Looks(SceneObject unit)
    {
        foreach (SceneObject child in unit.Children)
        {
            if (child.Get<Remains>() is not null)
                return child;
        }
        return null;
    }

    SceneObject Smoke(Vector3 at, float wide)
    {
        SceneObject column = Trails.Column(wide, burning: true, SmokeSeconds);
        column.SetParent(Object, keepWorldPose: false);
        column.LocalPosition = at;
        column.Destroy(SmokeSeconds + LastSmoke);
        return column;
    }

    IEnumerator<Wait> BurnOut()
    {
        new SceneObject("Scorch", Object).Add(new ParticleSystem(Fumes.Scorch(size)));
        Smoke(Vector3.UnitY * (size * 0.2f), Math.Clamp(size * 0.35f, 2.5f, 7f));
        if (ending != Ending.Collapses)
        {
            Settle();
            yield break;
        }
        Vector3 lean = new(World.Chance.Range(-2.5f, 2.5f), 0f, World.Chance.Range(-2.5f, 2.5f));
        Quaternion upright = Object.Rotation;
        Vector3 stood = Object.Position;
        for (float t = 0f; t < 1f;)
        {
            t = Smooth.Clamp01(t + Clock.Delta / CrumbleSeconds);
            Object.LocalScale = new Vector3(1f + 0.08f * t, 1f - 0.62f * t * t, 1f + 0.08f * t);
            // moves the model down, because its floor would rise out of the ground when it shrinks
            Object.SetPose(stood - Vector3.UnitY * (1.8f * t), upright * Space.Euler(lean * (t * t)));
            yield return Wait.Frame;
        }
    }

    /// <summary>Puts a vehicle on the slope of the ground, a little sunk in and leaning to one side.</summary>
    void Settle()
    {
        const float Reach = 4f, Depth = 0.5f;
        Vector3 here = Object.Position;
        float Rise(float x, float z) => (Ground.HeightAt(here.X + x, here.Z + z) - Ground.HeightAt(here.X - x, here.Z - z)) / (2f * Reach);
        Vector3 slope = Space.Normal(new Vector3(-Rise(Reach, 0f), 1f, -Rise(0f, Reach)));
        Quaternion lean = Space.Euler(0f, 0f, Noise.Random(Object.Id, 1) < 0.5f ? Lean : -Lean);
        Object.SetPose(here with { Y = Ground.HeightAt(here.X, here.Z) - Depth }, Space.Look(Vector3.Cross(Object.Right, slope), slope) * lean);
    }

    /// <summary>Sinks a ship, with bow or stern first, leaning to one side, and with explosions inside.</summary>
    IEnumerator<Wait> GoDown()
    {
        Quaternion level = Object.Rotation;
        Vector3 afloat = Object.Position;
        float bow = World.Chance.Value < 0.5f ? 1f : -1f, side = World.Chance.Range(-24f, 24f), burst = 0f;
        SceneObject fire = Smoke(Vector3.UnitY * (size * 0.06f), Math.Clamp(size * 0.08f, 4f, 12f));
        for (float t = 0f; t < 1f; t += Clock.Delta / SinkSeconds)
        {
            Object.SetPose(afloat - Vector3.UnitY * (size * 0.62f * t * t), level * Space.Euler(new Vector3(13f * bow, 0f, side) * Smooth.Clamp01(t * 1.3f)));
            if ((burst -= Clock.Delta) <= 0f && t < 0.75f)
            {
                burst = World.Chance.Range(0.5f, 1.7f);
                Vector3 where = Object.ToWorld(new Vector3(0f, size * 0.07f, World.Chance.Range(-0.7f, 0.7f) * size));
                if (where.Y > Ground.WaterLine)
                    BurstMgr.Instance.M_E_Long(where);
                else
                    BurstMgr.Instance.M_WaterExplosion(where with { Y = Ground.WaterLine });
            }
            // the fire stays on the water, as burning oil
            if (fire.Exists() && fire.Position.Y < Ground.WaterLine)
                fire.SetParent(null);
            yield return Wait.Frame;
        }
        SceneObject boil = Explosions.Boil(size * 0.3f);
        boil.Position = Object.Position with { Y = Ground.WaterLine };
        boil.Destroy(SmokeSeconds);
        Object.Destroy();
    }

    /// <summary>Lets a flying boat glide down to the water, where it floats.</summary>
    IEnumerator<Wait> Alight()
    {
        SceneObject fire = Trails.Burning(FallingFire);
        fire.SetParent(Object, keepWorldPose: false);
        fire.LocalPosition = new Vector3(0f, size * 0.15f, 0f);
        Quaternion level = Space.Look(Object.Forward with { Y = 0f });
        // deep enough that the widest part of the hull is at the water: below it, the hull curves in, and the boat would seem to hover
        float draught = size * 0.02f;
        while (Object.Position.Y > draught)
        {
            float high = Object.Position.Y, fall = MathF.Min(Sink, 14f + high * 0.22f);
            Object.Position += (Object.Forward with { Y = 0f }) * (GlideSpeed * Clock.Delta) - Vector3.UnitY * (fall * Clock.Delta);
            Object.Rotation = Space.RotateTowards(Object.Rotation,
                level * Space.Euler(Smooth.Clamp01(high / 500f) * 9f, 0f, Smooth.Clamp01(high / 900f) * 11f), 8f * Clock.Delta);
            yield return Wait.Frame;
        }
        fire.Get<SmokeTrail>()!.Stop();
        Smoke(fire.LocalPosition, 9f);
        for (int i = -2; i <= 2; i++)
            BurstMgr.Instance.M_WaterExplosion(Object.ToWorld(new Vector3(i * 22f, 0f, 20f - Math.Abs(i) * 12f)) with { Y = Ground.WaterLine });
        for (float speed = GlideSpeed; speed > 0f; speed -= 13f * Clock.Delta)
        {
            Object.Position += Object.Forward * (speed * Clock.Delta);
            Object.Position = Object.Position with { Y = draught };
            yield return Wait.Frame;
        }
        yield return FloatSeconds;
    }
}
