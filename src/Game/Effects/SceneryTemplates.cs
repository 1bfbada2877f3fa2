using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Effects;

/// <summary>The looks of what stands on land or hangs below wings. A path that has a template already, with more than looks, keeps it.</summary>
sealed class SceneryTemplates : IContent
{
    public void Register(Session session)
    {
        Family(ResPaths.WeaponMount, name => Mounts.Get(name));
        Family(BodyPaths.Building, name => Buildings.Get(name));
    }

    static void Family(string folder, Func<string, Model> model)
    {
        if (Templates.Find(folder + "?") is null)
            Templates.RegisterFamily(folder, name => model(name).Place());
    }
}
