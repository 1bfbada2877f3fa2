namespace Saltwing.Battle;

/// <summary>Templates by path. A template is a function that builds a new object in the active scene. The rules register bodies; the game adds models
/// and sounds to them.</summary>
public sealed class Templates
{
    readonly Dictionary<string, Func<SceneObject>> builders = [];
    readonly Dictionary<string, Func<string, SceneObject>> families = [];
    readonly Dictionary<string, Action<SceneObject, string>> looks = [];

    static Templates Known => Session.Get<Templates>();

    public static void Register(string path, Func<SceneObject> build) => Known.builders[path] = build;

    /// <summary>Registers a folder like "missiles/". Its function gets the name that follows.</summary>
    public static void RegisterFamily(string folder, Func<string, SceneObject> build) => Known.families[folder] = build;

    /// <summary>Adds models and sounds to the objects built for a path, or for a folder like "missiles/". The function gets the name that follows.</summary>
    public static void Dress(string path, Action<SceneObject, string> put) => Known.looks[path] = put;

    /// <summary>The function for a path, or null if there is none.</summary>
    public static Func<SceneObject>? Find(string path)
    {
        Templates known = Known;
        int end = path.LastIndexOf('/') + 1;
        string name = path[end..];
        if (!known.builders.TryGetValue(path, out Func<SceneObject>? build))
        {
            if (!known.families.TryGetValue(path[..end], out Func<string, SceneObject>? family))
                return null;
            build = () => family(name);
        }
        if (!known.looks.TryGetValue(path, out Action<SceneObject, string>? dress) && !known.looks.TryGetValue(path[..end], out dress))
            return build;
        return () =>
        {
            SceneObject body = build();
            dress(body, name);
            return body;
        };
    }

    /// <summary>Builds a new object. Returns null for a path without a template, which is logged once.</summary>
    public static SceneObject? Create(string path, SceneObject? parent = null)
    {
        if (Find(path) is not { } build)
        {
            Log.ErrorOnce($"there is no template {path}");
            return null;
        }
        SceneObject made = build();
        if (parent is not null)
            made.SetParent(parent, keepWorldPose: false);
        return made;
    }

    public static SceneObject? Create(string path, Vector3 position, Quaternion rotation)
    {
        SceneObject? made = Create(path);
        made?.SetPose(position, rotation);
        return made;
    }
}
