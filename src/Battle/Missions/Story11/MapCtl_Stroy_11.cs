namespace Saltwing.Battle;

/// <summary>The player flies low past lighthouses in the dark. The first beam that finds the plane makes the lighthouses alert, the second one has it
/// shot down. Then the enemies on an island have to be destroyed.</summary>
public sealed class MapCtl_Stroy_11 : StoryMission
{
    const int DarkWave = 11101, LoudWave = 11102;

    /// <summary>Height at which the plane is discovered and lost in the dark, and height from which the player is warned.</summary>
    const float Ceiling = 1700f, NearCeiling = 1450f;

    /// <summary>Seconds of climb below the ceiling at which the player is warned: enough to read the warning and to push the nose down.</summary>
    const float Ahead = 5f;

    /// <summary>Seconds that a warning is shown, and seconds until it is repeated, so that it stays on the screen while the plane is too high.</summary>
    const float WarningSeconds = 3f, NextWarning = 3.3f;

    /// <summary>Height at which the player continues after losing a plane: above all hills on the way and well below the ceiling.</summary>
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

    /// <summary>Puts out the lighthouses, keeps the enemies around the archive, and extends the player's area so that there is room to turn behind
    /// it.</summary>
    IEnumerator<Wait> Loud()
    {
        const float Room = 1200f;
        Vector3 archive = new(5834f, 1612f, -7050f);
        TerrainFlyRange.SetPlayerFlyRange(TerrainFlyRange.centerPoint + new Vector3(Room, 0f, -Room), TerrainFlyRange.horizLimit, 0f, TerrainFlyRange.maxHeigh);
        TerrainFlyRange.SetAIFlyRange(archive, new Vector2(2500f), TerrainFlyRange.aiMaxHeight);
        foreach (SceneObject tower in lighthouseGroup)
            tower.Get<LighthouseUnitAction>()!.light.Object.Destroy();
        lighthouseGroup.Clear();
        return FirstWave();
    }

    /// <summary>Damages the player's plane by its current HP. A shield absorbs its share of that first.</summary>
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

    /// <summary>Stores the place where the player continues after losing a plane. The plane flies level there, because the player may have reached
    /// the place in a dive that ended in the sea.</summary>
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

    /// <summary>Resets the alert of the lighthouses for the next plane.</summary>
    protected override IEnumerator<Wait> Revive()
    {
        spottedCount = 0;
        SetLighthousesDoubleSpeed(false);
        return base.Revive();
    }
}
