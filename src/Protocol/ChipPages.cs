/*
 * Gives the named parts and slots of chip pages numbers, so that code can loop over them: Part
 * picks a part and the indexer of _CHIP picks a slot in it. The two messages have separate _CHIP
 * types, so the mapping exists twice and must keep the same order in both, or a page copied by
 * number would end up in the wrong parts.
 */
namespace qxmsg;

/// <summary>A page of chips: seven parts with three slots each. 0 is an empty slot.</summary>
public sealed partial class MSG_QX_GAME_DATA_CHIP_PAGE_R
{
    public const int Parts = 7, ChipsAPart = 3;

    /// <summary>
    /// _CHIP is a class, so Part(3)[1] = 5 sets nC1 of the very object that cWing returns.
    /// </summary>
    public _CHIP Part(int part) => part switch
    {
        0 => cFireControl,
        1 => cRadar,
        2 => cFuselage,
        3 => cWing,
        4 => cEngine,
        5 => cCoating,
        6 => cRadiating,
        _ => throw new ArgumentOutOfRangeException(nameof(part)),
    };

    public sealed partial class _CHIP
    {
        public int this[int place]
        {
            get => place switch { 0 => nC0, 1 => nC1, 2 => nC2, _ => throw new ArgumentOutOfRangeException(nameof(place)) };
            // The discard turns the switch expression into a statement; only the matching arm
            // assigns.
            set => _ = place switch { 0 => nC0 = value, 1 => nC1 = value, 2 => nC2 = value, _ => throw new ArgumentOutOfRangeException(nameof(place)) };
        }
    }
}

/// <summary>Request to change a page of chips.</summary>
public sealed partial class MSG_QX_GAME_MODIFY_CHIP_PAGE
{
    public _CHIP Part(int part) => part switch
    {
        0 => cFireControl,
        1 => cRadar,
        2 => cFuselage,
        3 => cWing,
        4 => cEngine,
        5 => cCoating,
        6 => cRadiating,
        _ => throw new ArgumentOutOfRangeException(nameof(part)),
    };

    public sealed partial class _CHIP
    {
        public int this[int place]
        {
            get => place switch { 0 => nC0, 1 => nC1, 2 => nC2, _ => throw new ArgumentOutOfRangeException(nameof(place)) };
            set => _ = place switch { 0 => nC0 = value, 1 => nC1 = value, 2 => nC2 = value, _ => throw new ArgumentOutOfRangeException(nameof(place)) };
        }
    }
}
