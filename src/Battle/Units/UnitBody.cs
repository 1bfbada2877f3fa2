namespace Saltwing.Battle;

/// <summary>Builds the simplest body of a unit, which has only colliders.</summary>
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
