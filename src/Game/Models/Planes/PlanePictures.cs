/*
 * Finds the model and skin for a plane's picture by name, and builds the plane only when the
 * returned function is called.
 */
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Pictures of planes for the interface. Their addresses are "plane:kestrel", or "plane:skin-1012-2" for a certain skin.</summary>
sealed class PlanePictures : IContent
{
    const string SkinPrefix = "skin-";

    static readonly Vector3 View = new(-142, 16, 0);

    public void Register(Session session) => session.World.PictureModels.Add("plane", Find);

    static Func<ItemModel>? Find(string name)
    {
        int skin = 1;
        // "skin-1012-2" gives code 1012 and skin 2. An unknown code keeps the name unchanged; a
        // name without a plan returns null.
        if (name.StartsWith(SkinPrefix) && name[SkinPrefix.Length..].Split('-') is [var plane, var number] && int.TryParse(number, out skin))
            name = PlaneConfigureMgr.Instance.GetPlaneCode(plane)?.model ?? name;
        return PlaneModels.Knows(name)
            ? () => new ItemModel(PlaneModels.Get(name), View) { Skin = PlaneSkins.New(name, skin), Without = PlaneParts.Wheels }
            : null;
    }
}
