namespace Saltwing.Engine;

/// <summary>A set of objects that comes and goes together.</summary>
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

/// <summary>Builds the content of a scene over some frames and tells how far it is, 0 to 1.</summary>
public delegate IEnumerator<Wait> SceneBuilder(Scene scene, Action<float> progress);

/// <summary>A scene on its way.</summary>
public sealed class Loading(string name)
{
    public string Name { get; } = name;

    public float Progress { get; internal set; }

    /// <summary>Also after a failure.</summary>
    public bool Done { get; internal set; }

    public string? Error { get; internal set; }
}
