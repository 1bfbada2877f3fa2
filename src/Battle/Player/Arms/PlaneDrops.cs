namespace Saltwing.Battle;

/// <summary>Drops of the player's plane, such as supplies. They need a low speed and height, and are released one at a time.</summary>
public sealed class PlaneDrops : Component
{
    /// <summary>Metres below the plane at which a drop begins, so that the two do not collide.</summary>
    const float Clear = 5f;

    const float SlowestAndMore = 1.1f;

    /// <summary>Smallest side length of the area that a drop covers, as a share of the distance to it. The frame around the area would otherwise be too
    /// small to find from high up.</summary>
    const float LeastShare = 0.1f;

    readonly List<Vector3> path = [];
    MyPlaneBehaviour plane = null!;

    /// <summary>True while the player aims a drop.</summary>
    public bool dropAimOn { get; private set; }

    /// <summary>Path of a drop that would be released now; empty while the player does not aim.</summary>
    public IReadOnlyList<Vector3> Path => path;

    /// <summary>End of that path, or null if a drop would hit nothing.</summary>
    public Hit? Landing { get; private set; }

    /// <summary>True if a friendly building at that place waits for supplies.</summary>
    public bool IsOnSupplyTarget { get; private set; }

    /// <summary>Side length of the area that a drop covers where it lands.</summary>
    public float SizeAt(Vector3 landing) => MathF.Max(Supplies.colliderSize, Vector3.Distance(Object.Position, landing) * LeastShare);

    SuppliesProperty Supplies => plane.suppliesProperty;

    public void Init(MyPlaneBehaviour owner)
    {
        plane = owner;
        this.Listen(Constant.LAUNCH_SUPPLIES, OnLaunchSupplies);
        this.Listen(Constant.LOCK_CAMERA, OnLockCamera);
        // the next plane starts without the view for aiming
        this.Listen(FightConst.PLAYER_DEAD, () =>
        {
            if (dropAimOn)
                Messenger.BroadcastEvent(Constant.LOCK_CAMERA, false);
        });
    }

    /// <summary>Highest speed for a drop, as displayed to the player. Some planes cannot fly as slowly as a mission demands; they may drop at little
    /// more than their minimum speed.</summary>
    public float MostSpeed => MathF.Max(Supplies.disLockSpeed, plane.speedCtrl.minSpeed * PlayerArgsMgr.Instance.GetSpeedScale() * SlowestAndMore);

    public bool IsTooFast => Utils.PlayerSpeed(plane, plane.playerControl) > MostSpeed;

    protected override void OnUpdate()
    {
        SuppliesProperty supplies = Supplies;
        if (!supplies.canUseFlashBomb)
        {
            supplies.flashBombColdTime += Clock.Delta;
            supplies.canUseFlashBomb = supplies.flashBombColdTime >= supplies.flashBombDuration;
            Messenger.BroadcastEvent(FightConst.FLASH_BOMB_CD, supplies.canUseFlashBomb ? 0f : 1f - supplies.flashBombColdTime / supplies.flashBombDuration);
        }
        if (FightMgr.Inst is not { StandsStill: true })
            Look();
    }

    void OnLockCamera(bool on)
    {
        dropAimOn = on;
        Look();
    }

    void Look()
    {
        (Landing, IsOnSupplyTarget) = (null, false);
        path.Clear();
        if (!dropAimOn || !DropPath.Find(Object, plane.playerControl.velocity, Supplies, path, out Hit landing))
            return;
        Landing = landing;
        IsOnSupplyTarget = DropPath.Takes(landing.Object) is not null;
        if (IsOnSupplyTarget)
            Messenger.BroadcastEvent(Constant.SUPPLY_AIM_ON_TARGET, landing.Point);
    }

    void OnLaunchSupplies()
    {
        SuppliesProperty supplies = Supplies;
        if (!supplies.canUseFlashBomb)
            return;
        if (IsTooFast)
        {
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.TooFast);
            return;
        }
        bool lands = DropPath.Find(Object, plane.playerControl.velocity, supplies, path, out Hit below);
        if (lands && Object.Position.Y - below.Point.Y > supplies.disLockHeight)
        {
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.TooHigh);
            return;
        }
        path.Clear();
        string pool = supplies.suppliesType == SuppliesType.FlashBomb ? FightConst.POOL_STORY5_EXTRA : FightConst.POOL_SUPPLIES;
        // it falls level, so that it covers the whole frame that the pilot sees on the ground
        Quaternion level = Space.Look(Object.Forward with { Y = 0f });
        SuppliesMove drop = ObjectPoolMgr.Instance.Pools[pool].Spawn(Object.Position - Object.Up * Clear, level).Get<SuppliesMove>()!;
        drop.InitSupplies(Object, plane.playerControl.DirSpeed().Ahead, supplies, lands ? SizeAt(below.Point) : supplies.colliderSize);
        drop.MoveForward();
        (supplies.canUseFlashBomb, supplies.flashBombColdTime) = (false, 0f);
    }
}
