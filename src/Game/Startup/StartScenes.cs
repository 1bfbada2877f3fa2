/*
 * Registers each startup scene under its name with a builder that places one object carrying the
 * scene's component, which then does the rest.
 */
namespace Saltwing.Game;

/// <summary>The scenes between the start of the program and the lobby.</summary>
sealed class StartScenes : IContent
{
    public void Register(Session session)
    {
        Add<StartScene>(session, SceneNames.Start);
        Add<InitScene>(session, SceneNames.Init);
        Add<ReLoginScene>(session, SceneNames.ReLogin);
        Add<MainScene>(session, SceneNames.Main);
    }

    static void Add<T>(Session session, string name) where T : Component, new()
    {
        session.World.Scenes.Register(name, Build);

        static IEnumerator<Wait> Build(Scene scene, Action<float> progress)
        {
            // The component type also names the object, and the builder ends without waiting or
            // reporting progress.
            new SceneObject(typeof(T).Name).Add<T>();
            yield break;
        }
    }
}
