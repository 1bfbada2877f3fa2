using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Models for menus: cards, chips, boxes, and weapons beside their plane.</summary>
static class DisplayModels
{
    static readonly Vector3[] frames = [new(0.62f, 0.69f, 0.74f), new(0.44f, 0.81f, 0.56f), new(0.49f, 0.55f, 1f)];

    public static SceneObject Special(Configs.SpecialWeaponData row) =>
        Picture(row.icon, faces: false, size: 1.5f) ?? Mounts.Get(row.model).Place();

    /// <summary>Model of the gun in an item's picture.</summary>
    public static SceneObject Cannon(string id) =>
        Picture(ItemMgr.Instance.tableData.Find(int.Parse(id, CultureInfo.InvariantCulture))?.icon ?? "", faces: false, size: 1.5f) ?? new SceneObject(id);

    /// <summary>Model of an item such as a chip, a book or a box, from its picture.</summary>
    public static SceneObject? CreateItemObj(int id) => ItemMgr.Instance.GetById(id) is { } item ? Picture(item.icon) : null;

    /// <summary>Part of a plane above a frame in the colour of its quality.</summary>
    public static SceneObject CreateEquipmentInMenu(Configs.EquipmentData row)
    {
        var card = new SceneObject("Card");
        TzModel look = card.Add<TzModel>();
        look.Borders = [.. frames.Select(colour => Frame(colour).Place(card))];
        look.spriteRender = new SceneObject("Picture", card);
        look.InitBorderAndSpriteRender(row.quality, row.icon);
        return card;
    }

    /// <summary>Model from which the interface draws the picture of this name, scaled to one unit.</summary>
    /// <param name="faces">true to turn it as in the picture, false to let its nose point forward</param>
    public static SceneObject? Picture(string name, bool faces = true, float size = 1f)
    {
        if (World.Current.PictureModels.Find("item", name) is not { } build)
            return null;
        ItemModel item = build();
        var shown = new SceneObject(name);
        SceneObject model = item.Model.Place(shown);
        var (low, high) = Bounds(item.Model, Vector3.Zero);
        float scale = size * 2f / MathF.Max((high - low).Length(), 0.01f);
        Quaternion turn = faces ? Facing(item.View) : Quaternion.Identity;
        model.LocalScale = new Vector3(scale);
        model.SetLocalPose(Space.Rotate(turn, (low + high) / -2f * scale), turn);
        return shown;
    }

    /// <summary>Rotation that the picture has, seen by a camera that looks along z.</summary>
    static Quaternion Facing(Vector3 view) => Quaternion.CreateFromRotationMatrix(Matrix4x4.CreateRotationY(view.X * Space.ToRadians)
        * Matrix4x4.CreateRotationX(-view.Y * Space.ToRadians) * Matrix4x4.CreateRotationZ(view.Z * Space.ToRadians));

    /// <summary>Bounding box of a model.</summary>
    public static (Vector3 Low, Vector3 High) Bounds(Model model, Vector3 at)
    {
        Vector3 place = at + model.Position;
        var room = model.Mesh is { } mesh ? (Low: mesh.Low + place, High: mesh.High + place) : (Low: place, High: place);
        foreach (Model part in model.Parts)
        {
            var (low, high) = Bounds(part, place);
            room = (Vector3.Min(room.Low, low), Vector3.Max(room.High, high));
        }
        return room;
    }

    /// <summary>Frame of a card. It lies below the object, which can turn above it.</summary>
    static Model Frame(Vector3 colour) => Kit.Make("Border", 1f, m =>
    {
        const float Half = 0.8f, Thick = 0.04f, Below = -0.85f;
        m.In(Finish.Plain(colour.X, colour.Y, colour.Z));
        foreach (float side in (ReadOnlySpan<float>)[-Half, Half])
        {
            m.Box(0, Below, side, Half, Thick, Thick);
            m.Box(side, Below, 0, Thick, Thick, Half);
        }
    });
}

/// <summary>Card of a refit item: a picture above one of three frames.</summary>
public sealed class TzModel : Component
{
    /// <summary>Frames by quality, beginning with 1.</summary>
    public SceneObject[] Borders { get; set; } = [];

    public SceneObject spriteRender { get; set; } = null!;

    public void InitBorderAndSpriteRender(int quality, string picture)
    {
        for (int i = 0; i < Borders.Length; i++)
            Borders[i].Active = i == quality - 1;
        if (DisplayModels.Picture(picture) is not { } made)
        {
            Log.Error($"there is no picture {picture}");
            return;
        }
        while (spriteRender.Children.Count > 0)
            spriteRender.Children[^1].Destroy();
        made.SetParent(spriteRender, keepWorldPose: false);
    }
}
