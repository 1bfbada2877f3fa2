namespace Saltwing.Rehearsal;

/// <summary>A plane, what is fitted into it, and what its pilot does: all in which one measurement differs from another.</summary>
public sealed record Fit : IPlayerState
{
    const int HighestPart = 15;

    /// <summary>As everybody flies it on the first day.</summary>
    public static readonly Fit Plain = new();

    public string Plane { get; init; } = Rows.FirstPlaneCode;
    public string Missile { get; init; } = WeaponAttrMgr.FreeMissile;
    public string Cannon { get; init; } = WeaponAttrMgr.FreeCannon;

    /// <summary>Rows of their tables; 0 for none.</summary>
    public int Special { get; init; }
    public int Chip { get; init; }
    public int Refit { get; init; }
    public int Card { get; init; }

    /// <summary>The one part that is at its highest level.</summary>
    public PlaneUpGradeType? Part { get; init; }

    /// <summary>What its pilot does when the moment has come.</summary>
    public Vector2 Stick { get; init; }
    public SpeedCtrlType Speed { get; init; }
    public SAType Trick { get; init; }
    public bool Fires { get; init; }
    public bool TakesSpecial { get; init; }

    /// <summary>Its hull has just been shot so much that refits help.</summary>
    public bool IsInNeed { get; init; }

    /// <summary>Rock stands between it and those who shoot at it.</summary>
    public bool IsBehindHill { get; init; }

    public int[] Refits => Refit == 0 ? [] : [Refit];

    int IPlayerState.PartLevel(int planeId, int part) => part == (int?)Part ? HighestPart : 0;

    IReadOnlyDictionary<string, float> IPlayerState.ChipTotals(int planeId, bool pvp) => Fittings.ChipTotals([Chip], pvp);

    IReadOnlyDictionary<string, float> IPlayerState.RefitPercents(int planeId) => Fittings.RefitPercents(Refits);
}
