namespace Saltwing.Game;

/// <summary>Where arrows can stand: down one side of the picture, along its foot and up the other side, clear of the aim, the player's plane and the
/// panels. Places are logical pixels from the middle of the foot, below 0 on the left.</summary>
sealed class ArrowLine
{
    readonly ArrowSide left = new(-1f), right = new(1f);

    /// <summary>The upper ends.</summary>
    public float First => -left.Length;

    public float Last => right.Length;

    public void Lay()
    {
        FightPage.FighterMainFrame? page = FightMainPageLogic.Instance.page;
        left.Lay(page, aboveThumb: false);
        right.Lay(page, aboveThumb: page is { aeroGroup: { Visible: true, Alpha: > 0f } });
    }

    /// <param name="turn">degrees between straight up and the unit</param>
    public float PlaceOf(float turn, bool onLeft) => onLeft ? -left.PlaceOf(turn) : right.PlaceOf(turn);

    /// <summary>From the middle of the picture.</summary>
    public Vector2 PointAt(float place) => place < 0f ? left.PointAt(-place) : right.PointAt(place);

    /// <summary>The direction from the left to the right end, of length 1.</summary>
    public Vector2 WayAt(float place) => place < 0f ? -left.WayAt(-place) : right.WayAt(place);

    /// <summary>1 at the foot of the picture, and 0 where there is room for words below an arrow.</summary>
    public static float Lowness(Vector2 point) => Smooth.InverseLerp(ArrowSide.Foot - ArrowSide.Elbow, ArrowSide.Foot, point.Y);
}
