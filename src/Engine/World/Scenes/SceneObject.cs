namespace Saltwing.Engine;

/// <summary>An object of a scene, with a name, a position, children and components.</summary>
public sealed partial class SceneObject
{
    static int lastId;

    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool active = true;

    /// <summary>Creates an object in the active scene or below a parent.</summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        World = parent?.World ?? World.Current;
        Scene = parent?.Scene ?? World.Scenes.Active;
        ActiveInHierarchy = true;
        AddToRoots();
        if (parent is not null)
            SetParent(parent, keepWorldPose: false);
    }

    public World World { get; }

    /// <summary>Unique number, not reused after the object is destroyed.</summary>
    public int Id { get; } = Interlocked.Increment(ref lastId);

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    public int Layer
    {
        get;
        set
        {
            field = value;
            TouchColliders();
        }
    }

    public Scene Scene { get; private set; }

    public SceneObject? Parent { get; private set; }

    public bool Destroyed { get; private set; }

    /// <summary>True for an object that remains when the world is emptied.</summary>
    internal bool Stays { get; init; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    public SceneObject Root => Parent is null ? this : Parent.Root;

    /// <summary>State of the object itself. It only runs when all its parents are active too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            RefreshActive();
        }
    }

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Keeps the object when other scenes are loaded. Only for objects without a parent.</summary>
    public void Keep() => MoveTo(World.Scenes.Kept);

    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        if (parent == Parent && parent is not null)
            return;
        for (SceneObject? p = parent; p is not null; p = p.Parent)
        {
            if (p == this)
                throw new InvalidOperationException($"{Name} cannot hang below itself");
        }
        var (worldPosition, worldRotation) = (Position, Rotation);
        LeaveList();
        Parent = parent;
        if (parent is null)
        {
            AddToRoots();
        }
        else
        {
            parent.children.Add(this);
            SetScene(parent.Scene);
        }
        if (keepWorldPose)
            SetPose(worldPosition, worldRotation);
        else
            Moved();
        RefreshActive();
    }

    /// <summary>Finds a child by name, or a deeper one by a path with "/".</summary>
    public SceneObject? Find(string path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> first = slash < 0 ? path : path.AsSpan(0, slash);
        foreach (SceneObject child in children)
        {
            if (first.SequenceEqual(child.Name))
                return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        }
        return null;
    }

    /// <summary>Finds the first object with this name at any depth.</summary>
    public SceneObject? FindDeep(string name)
    {
        foreach (SceneObject child in children)
        {
            if (child.Name == name)
                return child;
            if (child.FindDeep(name) is { } found)
                return found;
        }
        return null;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component that has already been created.</summary>
    public T Add<T>(T component) where T : Component
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    /// <summary>Finds the first component of a class or interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component c in components)
        {
            if (c is T found)
                return found;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Finds a component on the object itself or below it, depth first.</summary>
    public T? GetBelow<T>(bool inactiveToo = true) where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (SceneObject child in children)
        {
            if ((inactiveToo || child.Active) && child.GetBelow<T>(inactiveToo) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Finds a component on the object itself or on its nearest parent.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (SceneObject? o = this; o is not null; o = o.Parent)
        {
            if (o.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Adds all components of a type, on the object and below it, to a list.</summary>
    public void Collect<T>(List<T> found, bool inactiveToo = true) where T : class
    {
        foreach (Component c in components)
        {
            if (c is T match)
                found.Add(match);
        }
        foreach (SceneObject child in children)
        {
            if (inactiveToo || child.Active)
                child.Collect(found, inactiveToo);
        }
    }

    /// <summary>Destroys the object and everything below it at once.</summary>
    public void Destroy()
    {
        if (Destroyed)
            return;
        // components first, because a destroy hook may move children out to keep them
        for (int i = components.Count - 1; i >= 0; i--)
            components[i].Detach();
        while (children.Count > 0)
            children[^1].Destroy();
        Destroyed = true;
        ActiveInHierarchy = false;
        LeaveList();
    }

    public void Destroy(float afterSeconds) => World.Run(DestroyLater(afterSeconds));

    public override string ToString() => Name;

    IEnumerator<Wait> DestroyLater(float seconds)
    {
        yield return seconds;
        Destroy();
    }

    internal void Remove(Component component)
    {
        component.Detach();
        components.Remove(component);
    }

    internal void MoveTo(Scene scene)
    {
        if (Parent is not null)
            throw new InvalidOperationException($"{Name} hangs below {Parent.Name}; only a root can change its scene");
        LeaveList();
        Scene = scene;
        AddToRoots();
        SetScene(scene);
    }

    int rootSlot = -1;

    void AddToRoots()
    {
        rootSlot = Scene.Roots.Count;
        Scene.Roots.Add(this);
    }

    void LeaveList()
    {
        if (Parent is not null)
        {
            Parent.children.Remove(this);
            return;
        }
        List<SceneObject> roots = Scene.Roots;
        int last = roots.Count - 1;
        if (rootSlot < last)
        {
            roots[rootSlot] = roots[last];
            roots[rootSlot].rootSlot = rootSlot;
        }
        roots.RemoveAt(last);
        rootSlot = -1;
    }

    void SetScene(Scene scene)
    {
        Scene = scene;
        foreach (SceneObject child in children)
            child.SetScene(scene);
    }

    void RefreshActive()
    {
        bool now = active && (Parent?.ActiveInHierarchy ?? true);
        if (now == ActiveInHierarchy)
            return;
        ActiveInHierarchy = now;
        for (int i = 0; i < components.Count; i++)
            components[i].Refresh();
        for (int i = 0; i < children.Count; i++)
            children[i].RefreshActive();
    }
}
