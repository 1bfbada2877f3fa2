namespace Saltwing.Rehearsal;

/// <summary>A plane with its equipment and its pilot's actions: everything that can differ between two measurements.</summary>
public sealed record Fit : IPlayerState
{
    const int HighestPart = 15;

    /// <summary>The plane of a new player.</summary>
    public static readonly Fit Plain = new();

    public string Plane { get; init; } = Rows.FirstPlaneCode;
    public string Missile { get; init; } = WeaponAttrMgr.FreeMissile;
    public string Cannon { get; init; } = WeaponAttrMgr.FreeCannon;

    /// <summary>Ids in their tables; 0 for none.</summary>
    public int Special { get; init; }
    public int Chip { get; init; }
    public int Refit { get; init; }
    public int Card { get; init; }

    /// <summary>The part that has its highest level, if any.</summary>
    public PlaneUpGradeType? Part { get; init; }

    /// <summary>The pilot's actions, which begin with <see cref="TestFlight.Act"/>.</summary>
    public Vector2 Stick { get; init; }
    public SpeedCtrlType Speed { get; init; }
    public SAType Trick { get; init; }
    public bool Fires { get; init; }
    public bool TakesSpecial { get; init; }

    /// <summary>True when the hull is so damaged that refits help.</summary>
    public bool IsInNeed { get; init; }

    /// <summary>True when a rock stands between the plane and the units that shoot at it.</summary>
    public bool IsBehindHill { get; init; }

    public int[] Refits => Refit == 0 ? [] : [Refit];

    int IPlayerState.PartLevel(int planeId, int part) => part == (int?)Part ? HighestPart : 0;

    IReadOnlyDictionary<string, float> IPlayerState.ChipTotals(int planeId, bool pvp) => Fittings.ChipTotals([Chip], pvp);

    IReadOnlyDictionary<string, float> IPlayerState.RefitPercents(int planeId) => Fittings.RefitPercents(Refits);
}
