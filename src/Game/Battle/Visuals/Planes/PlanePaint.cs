using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Applies the skins of the tables to planes.</summary>
public static class PlanePaint
{
    /// <summary>Applies a skin. Without one the plane keeps its present paint.</summary>
    public static void Wear(SceneObject plane, string? skinId)
    {
        if (PlaneSkinMgr.Instance.GetSkin(skinId) is not { } row || !int.TryParse(row.id, CultureInfo.InvariantCulture, out int id))
            return;
        Skin skin = PlaneSkins.Of(PlaneConfigureMgr.Instance.GetModelName(row.planeId), PlaneSkins.NumberOf(id));
        var parts = new List<MeshRenderer>();
        plane.Collect(parts);
        foreach (MeshRenderer part in parts)
        {
            if (part.Material.Skin is not null)
                part.Material.Skin = skin;
        }
    }
}
