namespace Saltwing.Battle;

/// <summary>What can be built by its path: each template is a function that builds a new object in the active scene.</summary>
public sealed class Templates
{
    readonly Dictionary<string, Func<SceneObject>> builders = [];
    readonly Dictionary<string, Func<string, SceneObject>> families = [];

    static Templates Known => Session.Get<Templates>();

    public static void Register(string path, Func<SceneObject> build) => Known.builders[path] = build;

    /// <summary>For a folder like "missiles/" whose function builds whatever name follows.</summary>
    public static void RegisterFamily(string folder, Func<string, SceneObject> build) => Known.families[folder] = build;

    /// <summary>The function behind a path; nothing when there is none.</summary>
    public static Func<SceneObject>? Find(string path)
    {
        Templates known = Known;
        if (known.builders.TryGetValue(path, out Func<SceneObject>? build))
            return build;
        int end = path.LastIndexOf('/') + 1;
        return known.families.TryGetValue(path[..end], out Func<string, SceneObject>? family)
            ? () => family(path[end..])
            : null;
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
