using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Paints a plane with a skin of the tables.</summary>
public static class PlanePaint
{
    /// <summary>Without a skin the plane keeps the paint that it has.</summary>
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
