namespace Saltwing.Battle;

/// <summary>Past our own lighthouses, low and dark: the first light wakes them, the second finds the plane. Then the island is cleared.</summary>
public sealed class MapCtl_Stroy_11 : StoryMission
{
    const int DarkWave = 11101, LoudWave = 11102;

    /// <summary>In the dark, a plane that reaches the first height is seen and lost; from the second on, its pilot is warned.</summary>
    const float Ceiling = 1700f, NearCeiling = 1450f;

    /// <summary>Seconds of this climb until the ceiling: enough to read the warning and to push the nose down.</summary>
    const float Ahead = 5f;

    /// <summary>Seconds that a warning can be read, and until the same one comes again: it stays in sight while the plane is too high.</summary>
    const float WarningSeconds = 3f, NextWarning = 3.3f;

    /// <summary>A lost plane begins again above all hills on the way, and well below the ceiling.</summary>
    const float RestartHeight = 900f;

    static readonly Vector2[] lighthouses =
    [
        new(-3000f, -1300f), new(-400f, -2300f), new(1540f, -3780f), new(2460f, -2940f), new(-100f, -4700f), new(-1100f, -6400f), new(4500f, -7600f),
    ];

    readonly List<SceneObject> lighthouseGroup = [];
    Vector3 restartPosition;
    Quaternion restartRotation;
    int spottedCount;
    double warnedAt;
    bool arrived, ceilingKillDone;

    bool Dark => currentWave is 0 or DarkWave;

    protected override void OnStarted()
    {
        this.Listen(Constant.LIGHTHOUSE_SPOTTED, OnLighthouseSpotted);
        this.Listen(Constant.ARRIVAL_REACHED, OnArrival);
        base.OnStarted();
    }

    protected override void SpawnPlayer()
    {
        ceilingKillDone = false;
        LossReason = "";
        if (arrived)
            SpawnPlayerAt(restartPosition, restartRotation);
        else
            base.SpawnPlayer();
    }

    protected override IEnumerator<Wait> CreatorAllAI()
    {
        foreach (Vector2 place in lighthouses)
        {
            SceneObject? tower = UnitsCreator.CreateUnit(new UnitCreateInfo
            {
                specificType = UnitSpecificType.Lighthouse, grade = 1, camp = Camps.Red, misTgtType = MisTgtType.cantLock,
                position = new Vector3(place.X, 0f, place.Y), rotation = Space.Euler(0f, 60f * lighthouseGroup.Count, 0f),
            });
            if (tower is not null)
                lighthouseGroup.Add(tower);
        }
        PlacesToReach.Lay(new(-200f, 0f, -900f), new(700f, 0f, -3900f), new(3600f, 0f, -6100f));
        return base.CreatorAllAI();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!isRunning || !Dark || ceilingKillDone || !playerObject.Exists())
            return;
        float height = playerObject.Position.Y, climb = playerPlane?.playerControl?.velocity.Y ?? 0f;
        if (height < Ceiling)
        {
            if ((height > NearCeiling || height + climb * Ahead > Ceiling) && Clock.Time > warnedAt + NextWarning)
                Warn("mission11/lower", Ceiling);
            return;
        }
        ceilingKillDone = true;
        Strike("mission11/tooHigh");
    }

    protected override IEnumerator<Wait> Routine(int wave) => wave == LoudWave ? Loud() : FirstWave();

    /// <summary>The lights go out, the guns come on, and the enemies stay around the archive. The player has room behind it to turn.</summary>
    IEnumerator<Wait> Loud()
    {
        const float Room = 1200f;
        Vector3 archive = new(5834f, 1612f, -7050f);
        TerrainFlyRange.SetPlayerFlyRange(TerrainFlyRange.centerPoint + new Vector3(Room, 0f, -Room), TerrainFlyRange.horizLimit, 0f, TerrainFlyRange.maxHeigh);
        TerrainFlyRange.SetAIFlyRange(archive, new Vector2(2500f), TerrainFlyRange.aiMaxHeight);
        foreach (SceneObject tower in lighthouseGroup)
            tower.Destroy();
        lighthouseGroup.Clear();
        return FirstWave();
    }

    /// <summary>As much as the plane has left; a shield takes its share first.</summary>
    void Strike(string reason)
    {
        if (!playerObject.Exists() || playerObject.Get<UnitWrap>() is not { } plane)
            return;
        plane.Damage("", plane.unitAction.unitProperty.Hp, DamageSource.Unknown, fromPlayer: false);
        if (plane.IsDied)
            LossReason = reason;
    }

    void OnLighthouseSpotted()
    {
        if (spottedCount++ > 0)
        {
            Strike("mission11/found");
            return;
        }
        SetLighthousesDoubleSpeed(true);
        Warn("mission11/suspicious");
    }

    void Warn(string text, params ReadOnlySpan<object?> values)
    {
        warnedAt = Clock.Time;
        Tip.Show(WarningSeconds, text, values);
    }

    void SetLighthousesDoubleSpeed(bool on)
    {
        foreach (SceneObject tower in lighthouseGroup)
            tower.Get<LighthouseUnitAction>()?.light.SetIsDoubleSpeed(on);
    }

    /// <summary>A lost plane begins again at the last place that the player has reached, and flies level there: he may have come through in the dive
    /// that ended in the sea.</summary>
    void OnArrival()
    {
        if (currentWave != DarkWave)
            return;
        if (playerObject.Exists())
        {
            (arrived, restartPosition) = (true, playerObject.Position with { Y = RestartHeight });
            restartRotation = Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f);
        }
        Score(Tasks[0]);
    }

    /// <summary>The enemy has not noticed the next plane yet.</summary>
    protected override IEnumerator<Wait> Revive()
    {
        spottedCount = 0;
        SetLighthousesDoubleSpeed(false);
        return base.Revive();
    }
}
