namespace Saltwing.Battle;

/// <summary>The buildings that missions fight for, by the names in their table: the box that can be hit, and its middle.</summary>
public sealed class BuildingBodies : IContent
{
    static readonly Dictionary<string, (Vector3 Size, Vector3 Centre)> boxes = new()
    {
        ["hangar"] = (new(36, 12.2f, 44), new(0, 5.1f, 0)),
        ["depot"] = (new(34, 10.1f, 26), new(0, 4, 0)),
        ["bunker"] = (new(26, 9, 26), new(0, 3.5f, 0)),
        ["radar"] = (new(18, 11, 18), new(0, 4.5f, 0)),
        ["tower"] = (new(16, 30.8f, 16), new(0, 14.4f, 0)),
        ["tanks"] = (new(38, 10.9f, 24), new(0, 4.4f, 0)),
        ["lighthouse"] = (new(16, 32.6f, 15.6f), new(0, 15.3f, 0)),
        ["fort"] = (new(92, 33, 92), new(0, 15.5f, 0)),
        ["launcher"] = (new(14, 1.3f, 14), new(0, -0.35f, 0)),
        ["pad"] = (new(30, 19, 30), new(0, 8.5f, 0)),
    };

    public void Register(Session session)
    {
        foreach (var (name, box) in boxes)
            Templates.Register(BodyPaths.Building + name, () => SiteBody.Build(name, [box]));
    }
}
