namespace Saltwing.Battle;

/// <summary>The plainest body of a unit: one box that can be hit.</summary>
static class UnitBody
{
    public static SceneObject Build(string name, Vector3 size) => Build(name, [(size, Vector3.Zero)]);

    public static SceneObject Build(string name, (Vector3 Size, Vector3 Centre)[] boxes)
    {
        var body = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        foreach (var (size, centre) in boxes)
            body.Add(new Collider { Size = size, Centre = centre });
        body.Add<UnitWrap>();
        return body;
    }
}
