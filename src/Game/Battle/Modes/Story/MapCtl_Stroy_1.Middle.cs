namespace Saltwing.Game;

/// <summary>The battle goes where the player flies. Enemies who drift away with a wingman come back, and nobody lures the
/// player out of the area.</summary>
public sealed partial class MapCtl_Stroy_1
{
    /// <summary>How far from the middle enemies fight: to all sides, and in height above the sea.</summary>
    static readonly Vector3 fence = new(2500f, 2500f, 0f);

    /// <summary>The middle stays so far inside the area that a chase has room to end.</summary>
    const float Margin = 4000f;

    protected override void OnUpdate()
    {
        if (!playerObject.Exists())
            return;
        Vector3 centre = TerrainFlyRange.centerPoint, place = playerObject.Position;
        Vector2 half = TerrainFlyRange.horizLimit - new Vector2(Margin);
        battleMiddle.Position = new Vector3(
            Math.Clamp(place.X, centre.X - half.X, centre.X + half.X), place.Y, Math.Clamp(place.Z, centre.Z - half.Y, centre.Z + half.Y));
    }

    void KeepNear(SceneObject? enemy) => enemy?.Get<PlaneAICtrl>()?.SetRangeToTarget(battleMiddle, fence, 0f);
}
