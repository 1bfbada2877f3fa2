namespace Saltwing.Battle;

/// <summary>What transports let fall: not too fast, not too high, and one at a time.</summary>
public sealed class PlaneDrops : Component
{
    /// <summary>Below the plane, so that it does not hit it.</summary>
    const float Clear = 5f;

    const float SlowestAndMore = 1.1f;

    readonly List<Vector3> path = [];
    MyPlaneBehaviour plane = null!;

    /// <summary>The pilot looks where a drop would land.</summary>
    public bool dropAimOn { get; private set; }

    /// <summary>The way of a drop that was let go now; empty while the pilot does not aim.</summary>
    public IReadOnlyList<Vector3> Path => path;

    /// <summary>Where that way ends; none over open sky.</summary>
    public Hit? Landing { get; private set; }

    /// <summary>A friend waits for supplies there.</summary>
    public bool IsOnSupplyTarget { get; private set; }

    /// <summary>Side of the place that a drop takes on the ground.</summary>
    public float Size => Supplies.colliderSize;

    SuppliesProperty Supplies => plane.suppliesProperty;

    public void Init(MyPlaneBehaviour owner)
    {
        plane = owner;
        this.Listen(Constant.LAUNCH_SUPPLIES, OnLaunchSupplies);
        this.Listen(Constant.LOCK_CAMERA, OnLockCamera);
        // the next plane looks ahead again
        this.Listen(FightConst.PLAYER_DEAD, () =>
        {
            if (dropAimOn)
                Messenger.BroadcastEvent(Constant.LOCK_CAMERA, false);
        });
    }

    /// <summary>As the player reads it. Some planes cannot fly as slowly as a mission asks for: they may drop at little more than their slowest
    /// speed.</summary>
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

    /// <summary>Above the place where a drop would land; 0 over open sky.</summary>
    float DropHeight() => DropPath.Find(Object, plane.playerControl.velocity, Supplies, path, out Hit below) ? Object.Position.Y - below.Point.Y : 0f;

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
        if (DropHeight() > supplies.disLockHeight)
        {
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.TooHigh);
            return;
        }
        path.Clear();
        string pool = supplies.suppliesType == SuppliesType.FlashBomb ? FightConst.POOL_STORY5_EXTRA : FightConst.POOL_SUPPLIES;
        SuppliesMove drop = ObjectPoolMgr.Instance.Pools[pool].Spawn(Object.Position - Object.Up * Clear, Object.Rotation).Get<SuppliesMove>()!;
        drop.InitSupplies(Object, plane.playerControl.DirSpeed().Ahead, supplies);
        drop.MoveForward();
        (supplies.canUseFlashBomb, supplies.flashBombColdTime) = (false, 0f);
    }
}
