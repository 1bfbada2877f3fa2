using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Effects;

/// <summary>Templates of buildings and weapon mounts that consist only of a model. Paths with a template of their own are left alone.</summary>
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
