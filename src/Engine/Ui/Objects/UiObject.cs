using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Anything that can stand on the screen. Positions are those of the upper left corner, in logical pixels
/// of the parent; scale and rotation turn about the pivot, which is the middle unless it is set.</summary>
public partial class UiObject
{
    SceneObject? host;
    bool visible = true;
    int sortingOrder, hiddenByPages;
    LookMotion? motion;

    public static UiRoot Root => World.Current.Ui;

    public string Name { get; set; } = "";

    /// <summary>The package item that it was made from, as ui://…; empty for plain parts.</summary>
    public string Address { get; internal set; } = "";

    public UiComponent? Parent { get; internal set; }

    /// <summary>Free for the screen that shows the object.</summary>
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

    /// <summary>Visible itself, with its group and with its scene object switched on.</summary>
    public bool IsShown => TakesRoom && host is not { Active: false } && Group is not { IsShown: false };

    /// <summary>Neither hidden by code nor by the page of a controller.</summary>
    internal bool TakesRoom => visible && hiddenByPages == 0;

    /// <summary>Each controller that shows it on other pages only hides it by itself.</summary>
    internal void HideByPage(bool hide)
    {
        hiddenByPages += hide ? 1 : -1;
        Group?.MembersChanged();
    }

    internal LookMotion Motion => motion ??= new LookMotion();

    /// <summary>False: touches go through to what lies behind, for all children too.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>Drawn without colour; a greyed button does not press.</summary>
    public bool Greyed
    {
        get;
        set
        {
            field = value;
            GreyedChanged();
        }
    }

    /// <summary>Neither greyed nor untouchable.</summary>
    public bool Enabled
    {
        get => !Greyed && Touchable;
        set => (Greyed, Touchable) = (!value, value);
    }

    public float Alpha { get; set; } = 1f;

    /// <summary>Its visibility, cover and movement reach this object too.</summary>
    public UiGroup? Group { get; set; }

    /// <summary>Higher is drawn later, whatever the order of the children. 0 for most.</summary>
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

    /// <summary>What it is drawn with: a name of the table in <see cref="Looks"/>.</summary>
    public string Look { get; set; } = "";

    public virtual bool IsOnStage => Parent is { IsOnStage: true };

    /// <summary>Carries engine components for this object: they run while it is on the stage and die with it.</summary>
    public SceneObject Host => host ??= MakeHost();

    public T GetOrAdd<T>() where T : Component, new() => Host.GetOrAdd<T>();

    public T? Get<T>() where T : class => host?.Get<T>();

    /// <summary>The UI object that a scene object, or the nearest one above it, belongs to.</summary>
    public static UiObject? Of(SceneObject thing) => thing.GetAbove<UiHost>()?.Owner;

    public void RemoveFromParent() => Parent?.RemoveChild(this);

    /// <summary>"mainBattleCom/btnCampain": how journeys and error messages name an object.</summary>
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

    /// <summary>Draws the object itself; the canvas already stands in its upper left corner.</summary>
    protected internal virtual void Draw(Canvas canvas) => Looks.Draw(this, canvas);

    internal virtual void Render(Canvas canvas)
    {
        float alpha = Alpha * (Group?.FullAlpha ?? 1f);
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

    /// <summary>The object under a point of the parent, or none.</summary>
    internal virtual UiObject? HitTest(Vector2 point)
    {
        if (!Touchable || !IsShown || !Matrix3x2.Invert(Matrix, out Matrix3x2 back))
            return null;
        return HitInside(Vector2.Transform(point, back));
    }

    internal virtual UiObject? HitInside(Vector2 point) => IsSolid && Contains(point) ? this : null;

    /// <summary>Pictures and texts let touches through unless they have listeners.</summary>
    protected virtual bool IsSolid => ListensToTouch;

    protected bool Contains(Vector2 p) => p.X >= 0 && p.Y >= 0 && p.X < Width && p.Y < Height;

    SceneObject MakeHost()
    {
        SceneObject above = Parent?.Host ?? (this is UiRoot root ? root.OnStage : Root.OffStage);
        var made = new SceneObject(ShownName, above);
        made.Add(new UiHost(this));
        return made;
    }

    /// <summary>Keeps the scene object where the UI object is.</summary>
    internal void MoveHost()
    {
        if (host.Exists())
            host.SetParent(Parent?.Host ?? Root.OffStage, keepWorldPose: false);
    }
}

/// <summary>The way back from a scene object to the UI object that owns it.</summary>
public sealed class UiHost(UiObject owner) : Component
{
    public UiObject Owner { get; } = owner;
}
