using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>An object with children, controllers and transitions. Package items are created as this class or as the class registered for their
/// address.</summary>
public partial class UiComponent : UiObject
{
    readonly List<UiObject> children = [];
    readonly List<UiController> controllers = [];
    readonly List<UiTransition> transitions = [];
    List<UiObject> drawOrder = [];
    bool ordered;

    public IReadOnlyList<UiObject> Children => children;

    public IReadOnlyList<UiController> Controllers => controllers;

    public IReadOnlyList<UiTransition> Transitions => transitions;

    /// <summary>True when the whole area takes touches, so that they do not reach objects behind it.</summary>
    public bool Opaque { get; set; } = true;

    /// <summary>True when children are clipped at the edges of the component.</summary>
    public bool Clips { get; set; }

    /// <summary>Scrolling of the children, or null when they do not scroll.</summary>
    public UiScroll? Scroll { get; private set; }

    /// <summary>Offset of the children by scrolling.</summary>
    protected internal Vector2 Shift => Scroll is null ? Vector2.Zero : -Scroll.Position;

    /// <summary>Makes the children scrollable inside the component's area.</summary>
    public UiScroll MakeScrollable(bool across, bool down)
    {
        Scroll ??= new UiScroll(this, across, down);
        JoinFrames();
        return Scroll;
    }

    public UiObject AddChild(UiObject child) => AddChild(child, children.Count);

    public virtual UiObject AddChild(UiObject child, int index)
    {
        if (child.Parent == this)
        {
            SetChildIndex(child, Math.Min(index, children.Count - 1));
            return child;
        }
        child.RemoveFromParent();
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        child.Parent = this;
        OrderChanged();
        child.MoveHost();
        if (IsOnStage)
            TellStageDeep(child, true);
        return child;
    }

    public virtual void RemoveChild(UiObject child)
    {
        if (child.Parent != this)
            return;
        if (IsOnStage)
            TellStageDeep(child, false);
        children.Remove(child);
        // a component that is hidden or empty is not drawn again, and its old list would keep the child in memory
        drawOrder = [];
        child.Parent = null;
        child.MoveHost();
        OrderChanged();
    }

    public void RemoveChildren(bool dispose = false)
    {
        while (children.Count > 0)
        {
            UiObject last = children[^1];
            RemoveChild(last);
            if (dispose)
                last.Dispose();
        }
    }

    public int GetChildIndex(UiObject child) => children.IndexOf(child);

    public void SetChildIndex(UiObject child, int index)
    {
        if (!children.Remove(child))
            return;
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        OrderChanged();
    }

    /// <summary>Moves a child in front of its siblings.</summary>
    public void MoveToTop(UiObject child) => SetChildIndex(child, children.Count - 1);

    /// <summary>Finds a child by name, a deeper one by a path with "/", or a row of a list by "list[3]".</summary>
    public UiObject? GetChild(string path)
    {
        int slash = path.IndexOf('/');
        string first = slash < 0 ? path : path[..slash];
        UiObject? found = FindRow(first) ?? Named(first);
        if (slash < 0)
            return found;
        // for a loader, continue with the component in it
        UiComponent? inner = found is UiLoader { Content: { } shown } ? shown : found as UiComponent;
        return inner?.GetChild(path[(slash + 1)..]);
    }

    /// <summary>Returns a child that must exist. Generated classes use it for their fields.</summary>
    public T Child<T>(string name) where T : UiObject => GetChild(name) switch
    {
        T right => right,
        null => throw new InvalidOperationException($"{GetType().Name} {Address} has no child {name}"),
        var wrong => throw new InvalidOperationException(
            $"{name} of {GetType().Name} {Address} is a {wrong.GetType().Name}, not a {typeof(T).Name}"),
    };

    /// <summary>Finds the first object with this name at any depth.</summary>
    public UiObject? FindDeep(string name)
    {
        if (GetChild(name) is { } own)
            return own;
        foreach (UiObject child in children)
        {
            if (child is UiComponent inner && inner.FindDeep(name) is { } found)
                return found;
        }
        return null;
    }

    public virtual UiController? GetController(string name) => controllers.Find(c => c.Name == name);

    public UiController AddController(UiController controller)
    {
        controllers.Add(controller);
        return controller;
    }

    public UiTransition? GetTransition(string name) => transitions.Find(t => t.Name == name);

    public UiTransition AddTransition(UiTransition transition)
    {
        transitions.Add(transition);
        return transition;
    }

    /// <summary>Called once, after children, controllers and transitions have been created.</summary>
    protected internal virtual void ConstructFromXml() { }

    /// <summary>Called in every frame while the component is on the stage.</summary>
    public Action? OnUpdate
    {
        get;
        set
        {
            field = value;
            JoinFrames();
        }
    }

    public override void Dispose()
    {
        if (Disposed)
            return;
        foreach (UiTransition transition in transitions)
            transition.Stop();
        base.Dispose();
        while (children.Count > 0)
            children[^1].Dispose();
    }

    internal void OrderChanged() => ordered = false;

    internal virtual void Scrolled() { }

    internal virtual void ChildResized(UiObject child) => Scroll?.ContentChanged();

    protected override void SizeChanged(Vector2 change)
    {
        // called in every frame for the bars of targets, so it must not allocate
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].Pin != default)
                children[i].Pin.Apply(children[i], change);
        }
        Scroll?.ContentChanged();
    }

    internal override void RenderInside(Canvas canvas)
    {
        base.RenderInside(canvas);
        if (children.Count == 0)
            return;
        bool cut = Clips || Scroll is not null;
        if (cut)
        {
            canvas.Save();
            if (Scroll is null)
                canvas.Clip(new Rect(0, 0, Width, Height));
            else
                Scroll.Clip(canvas);
            canvas.Transform(Matrix3x2.CreateTranslation(Shift));
        }
        foreach (UiObject child in InDrawOrder())
            child.Render(canvas);
        if (cut)
            canvas.Restore();
        Scroll?.DrawBar(canvas);
    }

    protected override bool IsSolid => Opaque || Scroll is not null || base.IsSolid;

    internal override UiObject? HitInside(Vector2 point)
    {
        if ((Clips || Scroll is not null) && !Contains(point))
            return null;
        Vector2 inside = point - Shift;
        List<UiObject> order = InDrawOrder();
        for (int i = order.Count - 1; i >= 0; i--)
        {
            if (order[i].HitTest(inside) is { } hit)
                return hit;
        }
        return base.HitInside(point);
    }

    protected internal override void TouchBegan(UiEvent e)
    {
        base.TouchBegan(e);
        Scroll?.TouchBegan(e);
    }

    protected internal override void TouchMoved(UiEvent e)
    {
        base.TouchMoved(e);
        Scroll?.TouchMoved(e);
    }

    protected internal override void TouchEnded(UiEvent e)
    {
        base.TouchEnded(e);
        Scroll?.TouchEnded(e);
    }

    /// <summary>Finds a child by name without allocating, because looks call it in every frame.</summary>
    UiObject? Named(ReadOnlySpan<char> name)
    {
        foreach (UiObject child in children)
        {
            if (name.SequenceEqual(child.Name))
                return child;
        }
        return null;
    }

    /// <summary>Finds the object for a name like "list[3]".</summary>
    UiObject? FindRow(string name)
    {
        int open = name.IndexOf('[');
        if (open <= 0 || name[^1] != ']' || !int.TryParse(name.AsSpan(open + 1, name.Length - open - 2), out int index))
            return null;
        return Named(name.AsSpan(0, open)) switch
        {
            UiList list => list.ItemAt(index),
            UiComponent other when index < other.Children.Count => other.Children[index],
            _ => null,
        };
    }

    List<UiObject> InDrawOrder()
    {
        if (!ordered)
        {
            ordered = true;
            // the list is kept, because the arrows of enemies change places all through a battle
            drawOrder.Clear();
            drawOrder.AddRange(children.Exists(static c => c.SortingOrder != 0) ? children.OrderBy(static c => c.SortingOrder) : children);
        }
        return drawOrder;
    }

    /// <summary>Has the component updated in every frame, if it has anything to do there. Most of the hundreds on a screen have not.</summary>
    void JoinFrames()
    {
        if ((OnUpdate is not null || Scroll is not null) && IsOnStage)
            Root.Updating.Add(this);
    }

    static void TellStageDeep(UiObject thing, bool on)
    {
        thing.TellStage(on);
        if (thing is UiComponent component)
        {
            foreach (UiObject child in component.children.ToArray())
                TellStageDeep(child, on);
        }
    }

    protected internal override void EnteredStage()
    {
        JoinFrames();
        foreach (UiTransition transition in transitions)
        {
            if (transition.Automatic)
                transition.Play();
        }
    }

    protected internal override void LeftStage()
    {
        Root.Updating.Remove(this);
        foreach (UiTransition transition in transitions)
        {
            if (transition.Automatic)
                transition.Stop();
        }
    }
}
