namespace Saltwing.Battle;

/// <summary>Planes with a pilot of the computer, as the rules see them: what can be hit, and the node that leans.</summary>
public sealed class PlaneBodies : IContent
{
    /// <summary>Less than the player sees, or every second pass nose to nose would be a crash. Farther away <see cref="FarSize"/> makes it
    /// easier to hit.</summary>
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
