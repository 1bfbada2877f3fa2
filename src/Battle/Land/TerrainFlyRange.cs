namespace Saltwing.Battle;

/// <summary>The boundaries of a battle: one area for the player, one for enemy planes.</summary>
public static class TerrainFlyRange
{
    public static readonly Vector3 defaultCenterPoint = new(0f, 1500f, 0f), defaultAiCenterPoint = new(0f, 1500f, 0f);
    public static readonly Vector2 defaultHorizLimit = new(8200f, 8200f);

    public const float defaultMaxHeight = 4500f, horizLimitRotateAngleDefalut = 0f;

    sealed class Areas
    {
        public Vector3 Centre = defaultCenterPoint, AiCentre = defaultAiCenterPoint;
        public Vector2 Half = defaultHorizLimit, AiHalf = new(6000f, 6000f), X = Vector2.UnitX, Z = Vector2.UnitY;
        public float Height = defaultMaxHeight, AiHeight = 3000f;
    }

    static Areas Now => Session.Get<Areas>();

    public static Vector3 centerPoint => Now.Centre;
    public static Vector2 horizLimit => Now.Half;
    public static float maxHeigh => Now.Height;

    /// <summary>Horizontal axes of the player's area in world coordinates (x, z).</summary>
    public static Vector2 xHoriz => Now.X;

    public static Vector2 zHoriz => Now.Z;

    public static Vector3 aiCenterPoint => Now.AiCentre;
    public static Vector2 aiHorizLImit => Now.AiHalf;
    public static float aiMaxHeight => Now.AiHeight;

    /// <summary>Whether a place is above a rectangle that has the same rotation as the player's area.</summary>
    public static bool IsOver(Vector3 place, Vector3 centre, Vector2 half)
    {
        var way = new Vector2(place.X - centre.X, place.Z - centre.Z);
        return MathF.Abs(Vector2.Dot(way, xHoriz)) <= half.X && MathF.Abs(Vector2.Dot(way, zHoriz)) <= half.Y;
    }

    /// <summary>A place at the given offset from another. Along each axis on which it would be outside the enemies' area, the offset points towards
    /// the centre instead.</summary>
    public static Vector3 Inward(Vector3 from, Vector3 way)
    {
        Areas now = Now;
        Vector2 offset = new(from.X - now.Centre.X, from.Z - now.Centre.Z), step = new(way.X, way.Z);
        Vector2 end = Along(now.X, now.Half.X, now.AiHalf.X) + Along(now.Z, now.Half.Y, now.AiHalf.Y);
        return new Vector3(now.Centre.X + end.X, from.Y + way.Y, now.Centre.Z + end.Y);

        Vector2 Along(Vector2 axis, float half, float enemyHalf)
        {
            float at = Math.Clamp(Vector2.Dot(offset, axis), -half, half), move = Vector2.Dot(step, axis);
            return axis * (MathF.Abs(at + move) <= enemyHalf ? at + move : at - MathF.CopySign(move, at));
        }
    }

    public static void ResetFlyRange()
    {
        float half = AIComAgrsMgr.Instance.GetAiHorizLimit();
        SetPlayerFlyRange(defaultCenterPoint, defaultHorizLimit, horizLimitRotateAngleDefalut, defaultMaxHeight);
        SetAIFlyRange(defaultAiCenterPoint, new Vector2(half), AIComAgrsMgr.Instance.GetAiMaxHeight());
    }

    public static void SetPlayerFlyRange(Vector3 centre, Vector2 halfSize, float angle, float maxHeight)
    {
        (float sin, float cos) = MathF.SinCos(angle * Space.ToRadians);
        Areas now = Now;
        (now.Centre, now.Half, now.Height) = (centre, halfSize, maxHeight);
        (now.X, now.Z) = (new Vector2(cos, -sin), new Vector2(sin, cos));
    }

    public static void SetPlayerFlyMaxHeight(float maxHeight) => Now.Height = maxHeight;

    public static void SetAIFlyRange(Vector3 centre, Vector2 halfSize, float maxHeight) =>
        (Now.AiCentre, Now.AiHalf, Now.AiHeight) = (centre, halfSize, maxHeight);
}
