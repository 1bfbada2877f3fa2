using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>Flies an enemy plane in a wide circle, a little slower than the player's plane behind it.</summary>
sealed class Cruise : Component
{
    const float Speed = 215f, Turn = 2.5f;

    protected override void OnUpdate()
    {
        Object.Rotation = Space.Euler(0f, Object.EulerAngles.Y + Turn * Clock.Delta, 0f);
        Object.Position += Object.Forward * (Speed * Clock.Delta);
    }
}

/// <summary>Rules under which no unit fires. Units that would attack are not sent out either.</summary>
sealed class HeldFire : BattleRules
{
    public override bool AtWar => false;
}

/// <summary>The targets on the range: a few planes in the air, or one unit on land or sea. New ones come when the last one is destroyed.</summary>
sealed class RangeTargets
{
    const int Flight = 4;
    const float Height = 450f, AirDistance = 900f, GroundDistance = 2200f, Surfaced = 45f;

    static readonly Vector3 sea = new(-4000f, 0f, 3000f), land = new(-1050f, 0f, -4750f);

    readonly List<SceneObject> there = [];

    public UnitKind Kind { get; set; } = null!;

    public bool Fight { get; set; }

    /// <summary>True when the target is a friendly building that waits for supplies.</summary>
    public bool Wait { get; set; }

    public bool AllGone => (Wait || FightUnitsInfo.Instance.EnemyUnitCount == 0) && there.TrueForAll(static unit => !unit.Exists() || !unit.Active || IsTaken(unit));

    UnitKind Ordered => Wait ? UnitFactoryMgr.Find(UnitSpecificType.Building)! : Kind;

    /// <summary>Whether the targets appear in the air. Submarines count as flying units elsewhere, but players look for them on the water.</summary>
    bool Flies => Ordered is { Footing: Footing.Air, Kind: not UnitSpecificType.Submarine };

    Vector3 Place => Ordered.Footing == Footing.Land ? land : Ordered.Kind == UnitSpecificType.Submarine ? sea with { Y = Surfaced } : sea;

    float Distance => Flies ? AirDistance : GroundDistance;

    /// <summary>Place from which the player has the targets in front of the plane.</summary>
    public Vector3 Start => Place with { Y = Height } - Vector3.UnitZ * Distance;

    public void Clear()
    {
        // a ship's guns are units of their own and must be removed, too
        foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
            enemy.Clear();
        foreach (SceneObject unit in there.Where(static unit => unit.Exists()))
        {
            UnitWrap handle = unit.Get<UnitWrap>()!;
            handle.Clear();
            // some units stay in the list after their end, and would be hit instead of the next target
            FightUnitsInfo.Instance.Forget(handle);
            unit.Destroy();
        }
        there.Clear();
    }

    /// <summary>Whether a stronghold was taken. Its object stays in the battle afterwards.</summary>
    static bool IsTaken(SceneObject unit) => unit.Get<UnitWrap>() is { IsDied: true, Kind.Kind: UnitSpecificType.Stronghold };

    /// <summary>Places new targets in front of the plane <paramref name="from"/>.</summary>
    public void Come(SceneObject from)
    {
        Clear();
        // strongholds never fire, and can only be taken while the rules allow fighting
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
            // in missions a submarine waits for a signal to attack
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
