namespace Saltwing.Battle;

/// <summary>Bodies of AI planes as the rules need them: a collider, and the node that leans into turns.</summary>
public sealed class PlaneBodies : IContent
{
    /// <summary>Size of the collider in metres. Smaller than the visible model, because planes that pass each other head-on would crash too often.
    /// <see cref="FarSize"/> enlarges it at a distance.</summary>
    static readonly Vector3 size = new(7f, 2.5f, 11f);

    public void Register(Session session) => Templates.RegisterFamily(FightConst.PATH_PLANE_BODY, static name =>
    {
        var plane = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        var lean = new SceneObject(PlaneAICtrl.BankPivot, plane);
        Collider body = plane.Add(new Collider { Size = size });
        plane.Add(new FarSize { Model = lean, Body = body, BodySize = size });
        plane.Add<UnitWrap>();
        plane.Add<PlaneAICtrl>();
        return plane;
    });
}
