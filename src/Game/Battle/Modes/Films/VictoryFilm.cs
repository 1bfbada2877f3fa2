namespace Saltwing.Game;

/// <summary>What the winner sees while the battle does not need his hands: the last enemy bursts in slow motion, then his own plane flies home. An
/// enemy who fell long ago is not shown again.</summary>
public sealed class VictoryFilm(Vector3? burning, SceneObject winner) : Component
{
    const float SlowSeconds = 2.9f, Slow = 0.3f;

    /// <summary>Seconds of the battle between the bursts, and how far they are apart.</summary>
    const float BurstPause = 0.2f, BurstSpread = 16f;
    const int Bursts = 3;

    const float Distance = 170f, Height = 18f, LeastHeight = 12f, Retreat = 9f;

    /// <summary>Beside the winner's plane, where the sun shines on it: from ahead of it to its flank.</summary>
    static readonly Vector3 ahead = new(11f, 2.2f, 21f), beside = new(17f, 4.5f, -3f);
    const float HomeSeconds = 5f;

    /// <summary>Degrees a second in which the plane comes out of whatever it flew, metres that it then climbs for each one
    /// ahead, and how far it flies until the end.</summary>
    const float Levelling = 40f, Climb = 0.15f, WayHome = 2300f;

    /// <summary>Degrees from its heading: the first that leads past all hills is taken.</summary>
    static readonly float[] turns = [0f, 30f, -30f, 60f, -60f, 100f, -100f];

    Quaternion home;
    float time = burning is null ? SlowSeconds : 0f;

    /// <summary>The side on which the sun shines: 1 is the right one.</summary>
    float? sunny;

    protected override void OnStarted()
    {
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
        // the player's hands are off the stick: a plane that won in a dive would end in the sea
        if (winner.Exists())
            winner.Rotation = Space.RotateTowards(winner.Rotation, home, Levelling * clock.RealDelta);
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
