namespace Saltwing.Game;

/// <summary>Position, rotation and scale of a model on its mount.</summary>
public readonly record struct ModelPose(Vector3 Position, Vector3 Rotation, float Scale);

/// <summary>Places of all types of items in the hangar. One metre of a plane is 1.8 units there.</summary>
static class ShowPlaces
{
    static readonly ModelPose plane = new(Vector3.Zero, Vector3.Zero, 2.5f);

    static readonly Dictionary<GoodsType, ModelPose> places = new()
    {
        [GoodsType.PLANE_TYPE] = plane,
        [GoodsType.SKIN_TYPE] = plane,
        [GoodsType.MISSILE_TYPE] = new(new(0, 3.2f, 0), new(0, 58, 0), 3f),
        [GoodsType.CANNON_TYPE] = new(new(0, 3f, 0), new(0, 58, 0), 3f),
        [GoodsType.FLAMEMISSILE_TYPE] = new(new(0, 3f, 0), new(0, 58, 0), 1.9f),
    };

    public static ModelPose? Of(GoodsType type) => places.TryGetValue(type, out ModelPose place) ? place : null;
}
