namespace Saltwing.Battle;

/// <summary>What can be built by its path: each template is a function that builds a new object in the active scene. The rules build bodies; the game
/// dresses them.</summary>
public sealed class Templates
{
    readonly Dictionary<string, Func<SceneObject>> builders = [];
    readonly Dictionary<string, Func<string, SceneObject>> families = [];
    readonly Dictionary<string, Action<SceneObject, string>> looks = [];

    static Templates Known => Session.Get<Templates>();

    public static void Register(string path, Func<SceneObject> build) => Known.builders[path] = build;

    /// <summary>For a folder like "missiles/" whose function builds whatever name follows.</summary>
    public static void RegisterFamily(string folder, Func<string, SceneObject> build) => Known.families[folder] = build;

    /// <summary>Adds looks and sounds to whatever is built at a path, or in a folder like "missiles/" by the name that follows.</summary>
    public static void Dress(string path, Action<SceneObject, string> put) => Known.looks[path] = put;

    /// <summary>The function behind a path; nothing when there is none.</summary>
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

    /// <summary>A new object; a path without a template is logged once and gives nothing.</summary>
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
