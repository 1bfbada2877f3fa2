using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Base class of everything on the screen. The position is that of the upper left corner, in logical pixels of the parent. Scale and
/// rotation use the pivot, by default the centre.</summary>
public partial class UiObject
{
    SceneObject? host;
    bool visible = true;
    int sortingOrder, hiddenByPages;
    LookMotion? motion;

    public static UiRoot Root => World.Current.Ui;

    public string Name { get; set; } = "";

    /// <summary>Package item that the object was made from, as ui://…; empty for other objects.</summary>
    public string Address { get; internal set; } = "";

    public UiComponent? Parent { get; internal set; }

    /// <summary>Any data that the screen wants to keep with the object.</summary>
    public object? Data { get; set; }

    public bool Disposed { get; private set; }

    public bool Visible
    {
        get => visible;
        set
        {
            if (visible == value)
                return;
            visible = value;
            Group?.MembersChanged();
        }
    }

    /// <summary>True when the object, its group and its scene object are all visible.</summary>
    public bool IsShown => TakesRoom && host is not { Active: false } && Group is not { IsShown: false };

    /// <summary>True unless the object is hidden by code or by the page of a controller.</summary>
    internal bool TakesRoom => visible && hiddenByPages == 0;

    /// <summary>Counts the controllers that hide the object, because several may do so at once.</summary>
    internal void HideByPage(bool hide)
    {
        hiddenByPages += hide ? 1 : -1;
        Group?.MembersChanged();
    }

    internal LookMotion Motion => motion ??= new LookMotion();

    /// <summary>False when touches go through the object and its children to those behind.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>True when the object is drawn without colour. A greyed button cannot be pressed.</summary>
    public bool Greyed
    {
        get;
        set
        {
            field = value;
            GreyedChanged();
        }
    }

    /// <summary>True when the object is neither greyed nor untouchable.</summary>
    public bool Enabled
    {
        get => !Greyed && Touchable;
        set => (Greyed, Touchable) = (!value, value);
    }

    public float Alpha { get; set; } = 1f;

    /// <summary>Opacity together with that of its groups; 0 if nothing of the object is drawn.</summary>
    public float FullAlpha => Alpha * (Group?.FullAlpha ?? 1f);

    /// <summary>Group whose visibility, opacity and movement also apply to this object.</summary>
    public UiGroup? Group { get; set; }

    /// <summary>Drawing order among siblings. Higher values are drawn later; equal ones in the order of the children.</summary>
    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            if (sortingOrder == value)
                return;
            sortingOrder = value;
            Parent?.OrderChanged();
        }
    }

    /// <summary>Name of the drawing function in <see cref="Looks"/>.</summary>
    public string Look { get; set; } = "";

    public virtual bool IsOnStage => Parent is { IsOnStage: true };

    /// <summary>Scene object for engine components. They run while this object is on the stage and are destroyed with it.</summary>
    public SceneObject Host => host ??= MakeHost();

    public T GetOrAdd<T>() where T : Component, new() => Host.GetOrAdd<T>();

    public T? Get<T>() where T : class => host?.Get<T>();

    /// <summary>UI object of a scene object or of its nearest parent that has one.</summary>
    public static UiObject? Of(SceneObject thing) => thing.GetAbove<UiHost>()?.Owner;

    public void RemoveFromParent() => Parent?.RemoveChild(this);

    /// <summary>Names from the window down to the object, such as "mainBattleCom/btnCampain". Used by journeys and error messages.</summary>
    public string Path => Parent is null or UiRoot ? ShownName : Parent.Path + "/" + ShownName;

    string ShownName => Name.Length > 0 ? Name : GetType().Name;

    public override string ToString() => $"{GetType().Name} {Path}";

    public virtual void Dispose()
    {
        if (Disposed)
            return;
        Disposed = true;
        RemoveFromParent();
        Root.Tweens.Kill(this);
        host?.Destroy();
    }

    /// <summary>Draws the object. The origin of the canvas is its upper left corner.</summary>
    protected internal virtual void Draw(Canvas canvas) => Looks.Draw(this, canvas);

    internal virtual void Render(Canvas canvas)
    {
        float alpha = FullAlpha;
        if (!IsShown || alpha <= 0f || ScaleX == 0f || ScaleY == 0f)
            return;
        canvas.Save();
        canvas.Transform(Matrix);
        if (alpha < 1f)
            canvas.Fade(alpha);
        RenderInside(canvas);
        canvas.Restore();
    }

    internal virtual void RenderInside(Canvas canvas) => Draw(canvas);

    /// <summary>Object at a point of the parent's coordinates, or null.</summary>
    internal virtual UiObject? HitTest(Vector2 point)
    {
        if (!Touchable || !IsShown || !Matrix3x2.Invert(Matrix, out Matrix3x2 back))
            return null;
        return HitInside(Vector2.Transform(point, back));
    }

    internal virtual UiObject? HitInside(Vector2 point) => IsSolid && Contains(point) ? this : null;

    /// <summary>Whether the object itself takes touches. Pictures and texts only do so when they have listeners.</summary>
    protected virtual bool IsSolid => ListensToTouch;

    protected bool Contains(Vector2 p) => p.X >= 0 && p.Y >= 0 && p.X < Width && p.Y < Height;

    SceneObject MakeHost()
    {
        SceneObject above = Parent?.Host ?? (this is UiRoot root ? root.OnStage : Root.OffStage);
        var made = new SceneObject(ShownName, above);
        made.Add(new UiHost(this));
        return made;
    }

    /// <summary>Moves the scene object below that of the parent.</summary>
    internal void MoveHost()
    {
        if (host.Exists())
            host.SetParent(Parent?.Host ?? Root.OffStage, keepWorldPose: false);
    }
}

/// <summary>Links a scene object to the UI object that owns it.</summary>
public sealed class UiHost(UiObject owner) : Component
{
    public UiObject Owner { get; } = owner;
}
