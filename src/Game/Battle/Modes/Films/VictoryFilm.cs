namespace Saltwing.Game;

/// <summary>Film after a victory: the last enemy explodes in slow motion, then the player's plane flies home. The first part is left out if the last
/// enemy fell long ago.</summary>
public sealed class VictoryFilm(Vector3? burning, SceneObject winner) : Component
{
    const float SlowSeconds = 2.9f, Slow = 0.3f;

    /// <summary>Seconds between the explosions, and the distance between them in metres.</summary>
    const float BurstPause = 0.2f, BurstSpread = 16f;
    const int Bursts = 3;

    const float Distance = 170f, Height = 18f, LeastHeight = 12f, Retreat = 9f;

    /// <summary>Positions of the camera beside the player's plane, on the sunny side: at first in front of it, then beside it.</summary>
    static readonly Vector3 ahead = new(11f, 2.2f, 21f), beside = new(17f, 4.5f, -3f);
    const float HomeSeconds = 5f;

    /// <summary>Metres that the plane climbs for each metre ahead, and metres that it flies until the film ends.</summary>
    const float Climb = 0.15f, WayHome = 2300f;

    /// <summary>Turns in degrees that are tried for the way home. The first one without a hill in the way is taken.</summary>
    static readonly float[] turns = [0f, 30f, -30f, 60f, -60f, 100f, -100f];

    /// <summary>Metres that the way home stays away from the edge of a desert, and least height above the ground after a move away from there.</summary>
    const float FromEdge = 4400f, Air = 300f;

    Quaternion home;
    float time = burning is null ? SlowSeconds : 0f;

    /// <summary>Side of the plane that the sun shines on: 1 for the right one, −1 for the left one.</summary>
    float? sunny;

    protected override void OnStarted()
    {
        StayInland();
        home = FindWayHome();
        FightMgr.Inst!.CallOffMissiles();
        if (winner.Get<MyPlaneBehaviour>() is { } plane)
            plane.SetLockHp(plane.planeProperty.Hp);
        BattleCamMgr.Instance.OpenMovieCam();
        if (burning is { } fallen)
            ShowLast(fallen);
    }

    void ShowLast(Vector3 fallen)
    {
        SceneObject eye = BattleCamMgr.Instance.movieCam.Object;
        Vector3 towardsWinner = Space.Normal((winner.Position - fallen) with { Y = 0f });
        Vector3 place = fallen + towardsWinner * Distance + Vector3.UnitY * Height;
        place.Y = MathF.Max(place.Y, LeastHeight + MathF.Max(0f, World.View.Terrain?.Surface?.HeightAt(place.X, place.Z) ?? 0f));
        eye.SetPose(place, Space.Look(fallen - place));
        World.Clock.Scale = Slow;
        Run(Burst(fallen));
    }

    protected override void OnLateUpdate()
    {
        Clock clock = World.Clock;
        if (clock.IsPaused)
            return;
        SceneObject eye = BattleCamMgr.Instance.movieCam.Object;
        time += clock.RealDelta;
        // the plane flies towards home at once: after a victory in a dive it would crash, and after one in a roll the camera would turn with it
        if (winner.Exists())
            winner.Rotation = home;
        if (time < SlowSeconds)
        {
            eye.Position += eye.Forward * (-Retreat * clock.RealDelta);
            return;
        }
        if (clock.Scale == Slow)
            clock.Scale = 1f;
        if (!winner.Exists())
            return;
        sunny ??= World.View.Sky is { } sky && Vector3.Dot(winner.Right, sky.Mood.SunDirection) < 0f ? -1f : 1f;
        float share = Smooth.Clamp01((time - SlowSeconds) / HomeSeconds);
        Vector3 place = winner.ToWorld(Vector3.Lerp(ahead, beside, share) * new Vector3(sunny.Value, 1f, 1f));
        eye.SetPose(place, Space.Look(winner.Position - place));
    }

    protected override void OnRelease()
    {
        if (World.Clock.Scale == Slow)
            World.Clock.Scale = 1f;
    }

    /// <summary>Moves the plane if its way home begins or ends near the edge of a desert, where the land breaks off. The player does not see the move,
    /// because the film begins with a cut.</summary>
    void StayInland()
    {
        if (Lands.Of(PreFightInfo.Instance.TerrainName).Sea)
            return;
        Vector3 place = winner.Position, way = Space.Normal(winner.Forward with { Y = 0f }) * WayHome;
        Vector3 there = place with { X = Inland(place.X, way.X), Z = Inland(place.Z, way.Z) };
        if (there == place)
            return;
        there.Y = Ground.HeightAt(there.X, there.Z) + MathF.Max(place.Y - Ground.HeightAt(place.X, place.Z), Air);
        winner.Get<UnitWrap>()!.Jump(there, winner.Rotation);

        static float Inland(float from, float way)
        {
            const float Most = LandPlan.Half - FromEdge;
            return Math.Clamp(from, -Most - MathF.Min(way, 0f), Most - MathF.Max(way, 0f));
        }
    }

    Quaternion FindWayHome()
    {
        Vector3 heading = Space.Normal(winner.Forward with { Y = 0f }) + Vector3.UnitY * Climb;
        Vector3 Way(float turn) => Space.Rotate(Space.Euler(0f, turn, 0f), heading);
        return Space.Look(Way(Array.Find(turns, turn => !World.Collision.Ray(winner.Position, Way(turn), WayHome, Layers.CrashProbe, out _))));
    }

    IEnumerator<Wait> Burst(Vector3 fallen)
    {
        for (int i = 0; i < Bursts; i++)
        {
            BurstMgr.Instance.BigExplosion(fallen + World.Chance.InSphere() * (BurstSpread * i));
            yield return BurstPause;
        }
    }
}
