namespace Saltwing.Battle;

/// <summary>The buildings of missions by their names in the table, each with the size and the centre of its collider.</summary>
public sealed class BuildingBodies : IContent
{
    static readonly Dictionary<string, (Vector3 Size, Vector3 Centre)> boxes = new()
    {
        ["hangar"] = (new(40, 12, 42), new(0, 5.5f, 0)),
        ["depot"] = (new(34, 9, 26), new(0, 4, 0)),
        ["pad"] = (new(28, 21, 26), new(0, 10, 0)),
        ["pole"] = (new(8, 25, 8), new(0, 12, 0)),
        ["weather"] = (new(22, 15, 18), new(0, 7, 0)),
        ["camp"] = (new(26, 6, 24), new(0, 2.5f, 0)),
        ["weir"] = (new(28, 11, 20), new(0, 5, 0)),
        ["post"] = (new(22, 7, 18), new(0, 3, 0)),
        ["lock"] = (new(40, 84, 40), new(0, 41f, 0)),
        ["gate"] = (new(34, 21, 13), new(0, 10, 0)),
        ["roller"] = (new(26, 34, 130), new(0, 16.5f, 0)),
    };

    public void Register(Session session)
    {
        foreach (var (name, box) in boxes)
            Templates.Register(BodyPaths.Building + name, () => SiteBody.Build(name, [box]));
    }
}
