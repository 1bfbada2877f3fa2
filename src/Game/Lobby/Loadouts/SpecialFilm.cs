/*
 * Shows a special weapon at work as a scene that repeats after six seconds. OnStarted builds the
 * plane, the enemies, a ship if the script has one, and an object with a trace for each shot.
 * OnUpdate then moves the clock and computes the poses of plane and shots from the time alone, so
 * no error adds up from frame to frame. Hits and the late appearance of enemies happen in the
 * frame where the time passes their moment, so Fly also needs the time before the frame. End
 * applies the result of a shot, and Rewind restores the enemies for the next round.
 */
using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Plays the script of a special weapon in a loop. Its stage is two units high.</summary>
public sealed class SpecialFilm(SpecialScript script, string plane) : Component
{
    const float Seconds = 6f, PlaneSize = 0.042f, ShipSize = 0.014f, BlastSize = 11f, FlareSize = 1.5f, TraceSeconds = 0.5f;

    const int TracePoints = 12;

    static readonly Colour smoke = new(0.75f, 0.85f, 0.95f, 0.5f), fire = new(1f, 0.62f, 0.22f), flare = new(5f, 3.4f, 1.6f);

    readonly List<SceneObject> enemies = [];
    readonly List<(SpecialScript.Shot Shot, SceneObject Thing, LineStrip Trace)> shots = [];
    SceneObject own = null!;
    CloakShow? cloak;
    float time;

    protected override void OnStarted()
    {
        own = Plane(plane);
        if (script.Hides)
            cloak = own.Add<CloakShow>();
        foreach (Vector3 place in script.Enemies)
        {
            SceneObject enemy = Plane("raven");
            (enemy.Name, enemy.LocalPosition) = ("Enemy", place);
            enemies.Add(enemy);
        }
        if (script.Ship is { } sea)
        {
            SceneObject ship = Ships.Frigate.Place(Object);
            ship.SetLocalPose(sea, Space.Euler(0f, 70f, 0f));
            ship.LocalScale = new Vector3(ShipSize);
        }
        foreach (SpecialScript.Shot shot in script.Shots)
        {
            var thing = new SceneObject("Shot", Object);
            Model(shot.What)?.Place(thing);
            thing.LocalScale = new Vector3(PlaneSize);
            // the trace of a flare would end in a straight cut, so a glow covers it
            if (shot.What == SpecialScript.Flyer.Flare)
                thing.Add(new Billboard { Shape = SpeckShape.Glow, Size = FlareSize, Colour = flare });
            bool glows = shot.What is SpecialScript.Flyer.Flare or SpecialScript.Flyer.Round;
            // Fly adds the points from the oldest to the newest, so the start of the strip is its
            // tail: narrow and transparent.
            LineStrip trace = new SceneObject("Trace", Object).Add(new LineStrip
            {
                StartWidth = 0.1f, EndWidth = glows ? 0.3f : 0.6f, StartColour = (glows ? fire : smoke).Fade(0f), EndColour = glows ? fire : smoke,
            });
            shots.Add((shot, thing, trace));
        }
    }

    protected override void OnUpdate()
    {
        float before = time;
        time = (time + Clock.RealDelta) % Seconds;
        // The time falls when it wraps, for example from 5.99 to 0.01; the second condition covers
        // the first frame. This must come before the shots, or it would bring back an enemy that
        // one of them has just destroyed.
        if (time < before || before == 0f)
            Rewind();
        var (place, turn) = script.Own(time);
        own.SetLocalPose(place, Space.Euler(0f, turn, 0f));
        // Passes true for the first 3.6 seconds of each loop.
        cloak?.Hide(time < Seconds * 0.6f);
        foreach (var (shot, thing, trace) in shots)
            Fly(shot, thing, trace, before);
        if (script.SeenAfter > 0f && before <= script.SeenAfter && time > script.SeenAfter)
            Show(true);
    }

    void Rewind() => Show(script.SeenAfter == 0f);

    void Show(bool on)
    {
        foreach (SceneObject enemy in enemies)
            enemy.Active = on;
    }

    void Fly(in SpecialScript.Shot shot, SceneObject thing, LineStrip trace, float before)
    {
        float flown = time - shot.Start, end = shot.Start + shot.Seconds;
        thing.Active = flown > 0f && flown < shot.Seconds;
        trace.Clear();
        if (thing.Active && shot.What is not (SpecialScript.Flyer.Pulse or SpecialScript.Flyer.Tank))
        {
            float length = shot.What == SpecialScript.Flyer.Round ? TraceSeconds * 0.15f : TraceSeconds;
            // Spreads the points over the last part of the flight, ending at the shot itself.
            // Times before the launch become 0: with 0.2 seconds flown and a length of 0.5, the
            // first seven points all lie at the start of the curve.
            for (int i = 0; i < TracePoints; i++)
                trace.Points.Add(Object.ToWorld(At(shot, MathF.Max(0f, flown - length + length * i / (TracePoints - 1)))));
        }
        if (thing.Active)
        {
            // The direction comes from the position 0.02 seconds later. A pulse stays in one place
            // and has no direction, so it keeps the identity rotation.
            Vector3 here = At(shot, flown), way = At(shot, flown + 0.02f) - here;
            thing.SetLocalPose(here, way == Vector3.Zero ? Quaternion.Identity : Space.Look(way));
        }
        // True in one frame per loop, even if a long frame skips the exact moment. The end must
        // lie before the end of the loop, or the hit would not happen.
        if (before <= end && time > end)
            End(shot);
    }

    void End(in SpecialScript.Shot shot)
    {
        // A pulse flashes with radius 33 whatever it hits. For other shots the radius is 33 for
        // all enemies, 6.6 for a decoy and 11 for a single enemy.
        if (shot.What == SpecialScript.Flyer.Pulse)
            Burst(Explosions.JammingFlash(BlastSize * 3f), shot.To);
        else if (shot.Hits != SpecialScript.Nobody)
            Burst(Blast(shot.Hits switch { SpecialScript.Everybody => 3f, SpecialScript.Decoy => 0.6f, _ => 1f } * BlastSize), shot.To);
        if (shot.Hits == SpecialScript.Everybody)
            Show(false);
        else if (shot.Hits >= 0)
            enemies[shot.Hits].Active = false;
    }

    /// <summary>An explosion without smoke, which would stay in the air until the next loop.</summary>
    static SceneObject Blast(float radius) =>
        Explosions.Mix("Blast", Fumes.Tongues(radius), Fumes.Core(radius), Fumes.Sparks(radius), Fumes.Shine(radius), Fumes.Flash(radius));

    void Burst(SceneObject blast, Vector3 place)
    {
        blast.SetParent(Object, keepWorldPose: false);
        blast.LocalPosition = place;
        blast.Destroy(Seconds / 2f);
    }

    /// <summary>Position of a shot on its curve, a Bézier curve of second degree.</summary>
    static Vector3 At(in SpecialScript.Shot shot, float flown)
    {
        // Fly also asks for times after the end, so the fraction is limited. Halfway the result is
        // a quarter of From, half of Past and a quarter of To, so the curve bends towards Past
        // without reaching it.
        float t = Smooth.Clamp01(flown / shot.Seconds);
        return Vector3.Lerp(Vector3.Lerp(shot.From, shot.Past, t), Vector3.Lerp(shot.Past, shot.To, t), t);
    }

    SceneObject Plane(string name)
    {
        SceneObject made = PlaneModels.Fly(PlaneModels.Get(name).Place(Object));
        made.LocalScale = new Vector3(PlaneSize);
        return made;
    }

    /// <summary>
    /// Null for rounds, flares and pulses, which have no model.
    /// </summary>
    static Model? Model(SpecialScript.Flyer what) => what switch
    {
        SpecialScript.Flyer.Missile or SpecialScript.Flyer.Rocket => Missiles.Rocket,
        SpecialScript.Flyer.Drone => Missiles.Get("drone"),
        SpecialScript.Flyer.Tank => Missiles.Get("tank"),
        _ => null,
    };
}
