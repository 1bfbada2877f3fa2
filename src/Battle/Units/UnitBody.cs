namespace Saltwing.Battle;

/// <summary>The plainest body of a unit: one box that can be hit.</summary>
static class UnitBody
{
    public static SceneObject Build(string name, Vector3 size, Vector3 centre = default)
    {
        var body = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        body.Add(new Collider { Size = size, Centre = centre });
        body.Add<UnitWrap>();
        return body;
    }
}
