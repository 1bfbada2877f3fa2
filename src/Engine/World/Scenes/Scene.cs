namespace Saltwing.Engine;

/// <summary>A set of objects that are loaded and removed together.</summary>
public sealed class Scene(string name)
{
    internal readonly List<SceneObject> Roots = [];

    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> RootObjects => Roots;

    internal void Clear()
    {
        while (Roots.Count > 0)
            Roots[^1].Destroy();
    }
}

/// <summary>Creates the content of a scene over several frames and reports its progress, 0 to 1.</summary>
public delegate IEnumerator<Wait> SceneBuilder(Scene scene, Action<float> progress);

/// <summary>A scene that is being loaded.</summary>
public sealed class Loading(string name)
{
    public string Name { get; } = name;

    public float Progress { get; internal set; }

    /// <summary>True when loading has ended, even with an error.</summary>
    public bool Done { get; internal set; }

    public string? Error { get; internal set; }
}
