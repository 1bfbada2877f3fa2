namespace Saltwing.Engine;

/// <summary>The scenes of a world. Each has a function that creates its objects, registered by name.</summary>
public sealed class SceneList
{
    readonly World world;
    readonly Dictionary<string, SceneBuilder> builders = [];
    readonly List<Scene> loaded = [];

    internal SceneList(World world)
    {
        this.world = world;
        Active = new Scene("Start");
        loaded.Add(Active);
    }

    /// <summary>Scene that new objects are added to.</summary>
    public Scene Active { get; private set; }

    /// <summary>Objects that remain when other scenes are loaded.</summary>
    public Scene Kept { get; } = new("Kept");

    public IReadOnlyList<Scene> Loaded => loaded;

    public void Register(string name, SceneBuilder builder) => builders[name] = builder;

    public Scene? Find(string name) => loaded.Find(s => s.Name == name);

    public void SetActive(string name)
    {
        if (Find(name) is { } scene)
            Active = scene;
        else
            Log.Error($"no scene {name} is loaded, {Active.Name} stays active");
    }

    /// <summary>Loads a scene in place of all others. Kept objects remain.</summary>
    public Loading Load(string name) => Begin(name, alone: true);

    /// <summary>Loads a scene in addition to the others.</summary>
    public Loading LoadBeside(string name) => Begin(name, alone: false);

    /// <summary>Finds the first active component of a type in any loaded scene.</summary>
    public T? Search<T>() where T : class
    {
        foreach (Scene scene in loaded.Append(Kept))
        {
            foreach (SceneObject root in scene.RootObjects)
            {
                if (root.Active && root.GetBelow<T>(inactiveToo: false) is { } found)
                    return found;
            }
        }
        return null;
    }

    internal void Clear()
    {
        foreach (Scene scene in loaded)
            scene.Clear();
        Kept.Clear();
    }

    /// <summary>Removes all scenes and their objects, including objects that are created during their destruction.</summary>
    internal void Empty()
    {
        const int Most = 100_000;
        for (int i = 0; i < Most && Next() is { } thing; i++)
            thing.Destroy();
        loaded.Clear();
        Active = new Scene("Start");
        loaded.Add(Active);

        SceneObject? Next() => loaded.FindLast(static s => s.Roots.Count > 0)?.Roots[^1] ?? Kept.Roots.FindLast(static thing => !thing.Stays);
    }

    Loading Begin(string name, bool alone)
    {
        var loading = new Loading(name);
        if (builders.TryGetValue(name, out SceneBuilder? builder))
        {
            world.Run(Build(loading, builder, alone));
        }
        else
        {
            loading.Error = $"there is no scene {name}";
            loading.Done = true;
            Log.Error(loading.Error);
        }
        return loading;
    }

    IEnumerator<Wait> Build(Loading loading, SceneBuilder builder, bool alone)
    {
        yield return Wait.Frame;
        var scene = new Scene(loading.Name);
        if (alone)
        {
            foreach (Scene old in loaded)
                old.Clear();
            loaded.Clear();
        }
        loaded.Add(scene);
        if (alone)
            Active = scene;
        IEnumerator<Wait> building = builder(scene, p => loading.Progress = p);
        while (true)
        {
            bool more;
            // objects created by the builder belong to the new scene, even if another one is active
            Scene before = Active;
            Active = scene;
            try
            {
                more = building.MoveNext();
            }
            catch (Exception e)
            {
                loading.Error = $"scene {loading.Name} could not be built: {e.Message}";
                Log.Error($"scene {loading.Name} could not be built: {e}");
                more = false;
            }
            finally
            {
                if (Active == scene)
                    Active = before;
            }
            if (!more)
                break;
            yield return building.Current;
        }
        building.Dispose();
        loading.Progress = 1f;
        loading.Done = true;
    }
}
