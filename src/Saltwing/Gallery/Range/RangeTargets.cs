using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>Flies a wide, calm circle, a little slower than the pilot behind it.</summary>
sealed class Cruise : Component
{
    const float Speed = 215f, Turn = 2.5f;

    protected override void OnUpdate()
    {
        Object.Rotation = Space.Euler(0f, Object.EulerAngles.Y + Turn * Clock.Delta, 0f);
        Object.Position += Object.Forward * (Speed * Clock.Delta);
    }
}

/// <summary>Planes and guns do not fight, those of ships neither, and nobody is sent out who would.</summary>
sealed class HeldFire : BattleRules
{
    public override bool AtWar => false;
}

/// <summary>What waits on the range to be shot at: a handful of planes in the air, or one thing on land or sea. New ones come when the
/// last one is down.</summary>
sealed class RangeTargets
{
    const int Flight = 4;
    const float Height = 450f, AirDistance = 900f, GroundDistance = 2200f, Surfaced = 45f;

    static readonly Vector3 sea = new(-4000f, 0f, 3000f), land = new(-1050f, 0f, -4750f);

    readonly List<SceneObject> there = [];

    public UnitKind Kind { get; set; } = null!;

    public bool Fight { get; set; }

    /// <summary>A friend's building that takes what is dropped there.</summary>
    public bool Wait { get; set; }

    public bool AllGone => (Wait || FightUnitsInfo.Instance.EnemyUnitCount == 0) && there.TrueForAll(static unit => !unit.Exists() || !unit.Active || IsTaken(unit));

    UnitKind Ordered => Wait ? UnitFactoryMgr.Find(UnitSpecificType.Building)! : Kind;

    /// <summary>Submarines come from below and go anywhere, but players do not look for them in the sky.</summary>
    bool Flies => Ordered is { Footing: Footing.Air, Kind: not UnitSpecificType.Submarine };

    Vector3 Place => Ordered.Footing == Footing.Land ? land : Ordered.Kind == UnitSpecificType.Submarine ? sea with { Y = Surfaced } : sea;

    float Distance => Flies ? AirDistance : GroundDistance;

    /// <summary>Where a pilot begins who wants to have them before his nose.</summary>
    public Vector3 Start => Place with { Y = Height } - Vector3.UnitZ * Distance;

    public void Clear()
    {
        // a ship takes its guns along
        foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
            enemy.Clear();
        foreach (SceneObject unit in there.Where(static unit => unit.Exists()))
        {
            UnitWrap handle = unit.Get<UnitWrap>()!;
            handle.Clear();
            // some stay for ever, and would catch what is meant for the next target
            FightUnitsInfo.Instance.Forget(handle);
            unit.Destroy();
        }
        there.Clear();
    }

    /// <summary>A place stays where it is when it has been taken.</summary>
    static bool IsTaken(SceneObject unit) => unit.Get<UnitWrap>() is { IsDied: true, Kind.Kind: UnitSpecificType.Stronghold };

    /// <summary>Ahead of the plane <paramref name="from"/>.</summary>
    public void Come(SceneObject from)
    {
        Clear();
        // a place never fires, and is taken only where there is war
        BattleRules.Now = Fight || Ordered.Kind == UnitSpecificType.Stronghold ? new BattleRules() : new HeldFire();
        bool flies = Flies;
        for (int i = 0; i < (flies ? Flight : 1); i++)
        {
            Vector3 place = flies ? from.ToWorld(new Vector3(140f * (i - 1.5f), 30f * (i % 2), AirDistance + 120f * i)) : Place;
            SceneObject? unit = UnitsCreator.CreateUnit(new UnitCreateInfo
            {
                specificType = Ordered.Kind, grade = 1, code = "1015", camp = Wait ? Camps.Blue : Camps.Red, position = place,
                rotation = flies ? from.Rotation : Space.Euler(0f, 60f, 0f),
            });
            if (unit is null)
                continue;
            there.Add(unit);
            // in missions it waits for its cue
            if (unit.Get<UnitWrap>()!.unitAction is SubmarineUnitAction boat)
                boat.doAttack = true;
            if (Wait)
                unit.Get<UnitWrap>()!.unitAction.isUnlockSupplies = true;
            if (!Fight && unit.Get<PlaneAICtrl>() is { } pilot)
            {
                pilot.Enabled = false;
                unit.Add<Cruise>();
            }
        }
    }
}
