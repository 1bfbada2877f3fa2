using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Model and flame of a pooled missile. The model is that of the weapon below the wing that fired it.</summary>
public sealed class MissileLook : Component
{
    static readonly Vector3 exhaust = new(2.6f, 1.3f, 0.5f);

    sealed class Shelf
    {
        public readonly Dictionary<string, Model> Models = [];
    }

    MeshRenderer body = null!;
    SceneObject fire = null!;

    /// <summary>Finds the model of a weapon by its id: in the table of special weapons, or else in that of missiles.</summary>
    public static Model ModelOf(string id)
    {
        Dictionary<string, Model> known = Session.Get<Shelf>().Models;
        if (!known.TryGetValue(id, out Model? model))
            known[id] = model = SpecialWeaponMgr.Instance.tableData.Find(id) is { modelIndex: > 0 and int index } ? SpecialModels.Get(index)
                : Missiles.Get(WeaponAttrMgr.Instance.tableData.Find(id)?.picid ?? "");
        return model;
    }

    public void Wear(string id)
    {
        Model model = ModelOf(id);
        (body.Mesh, body.FarMesh, body.FarDistance, body.Material) = (model.Mesh, model.FarMesh, model.FarDistance, model.Material!);
        fire.LocalPosition = model.Parts[0].Position;
    }

    protected override void OnAwake()
    {
        body = Object.Add(new MeshRenderer());
        fire = new SceneObject(Missiles.Tail, Object);
        fire.Add(new Flicker(0.9f, exhaust));
    }
}
