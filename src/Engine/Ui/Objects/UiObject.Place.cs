using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Place, size, scale and rotation.</summary>
public partial class UiObject
{
    float x, y, width, height;

    public float X
    {
        get => x;
        set => SetPosition(value, y);
    }

    public float Y
    {
        get => y;
        set => SetPosition(x, value);
    }

    public Vector2 Position
    {
        get => new(x, y);
        set => SetPosition(value.X, value.Y);
    }

    public float Width
    {
        get => width;
        set => SetSize(value, height);
    }

    public float Height
    {
        get => height;
        set => SetSize(width, value);
    }

    public Vector2 Size
    {
        get => new(width, height);
        set => SetSize(value.X, value.Y);
    }

    public float ScaleX { get; set; } = 1f;

    public float ScaleY { get; set; } = 1f;

    public Vector2 Scale
    {
        get => new(ScaleX, ScaleY);
        set => (ScaleX, ScaleY) = (value.X, value.Y);
    }

    /// <summary>Rotation in degrees, clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>Centre of scale and rotation, as a share of the size: (0.5, 0.5) is the middle.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    /// <summary>Behaviour when the size of the parent changes.</summary>
    public Pin Pin { get; set; }

    /// <summary>Position and size in the parent, without scale and rotation.</summary>
    public Rect Bounds => new(x, y, width, height);

    /// <summary>Transform from the object's coordinates to those of its parent.</summary>
    public virtual Matrix3x2 Matrix
    {
        get
        {
            if (ScaleX == 1f && ScaleY == 1f && Rotation == 0f)
                return Matrix3x2.CreateTranslation(x, y);
            Vector2 pivot = Pivot * Size;
            return Matrix3x2.CreateTranslation(-pivot)
                * Matrix3x2.CreateScale(ScaleX, ScaleY)
                * Matrix3x2.CreateRotation(Rotation * Space.ToRadians)
                * Matrix3x2.CreateTranslation(Position + pivot);
        }
    }

    public void SetPosition(float newX, float newY)
    {
        if (x == newX && y == newY)
            return;
        var way = new Vector2(newX - x, newY - y);
        (x, y) = (newX, newY);
        PositionChanged(way);
    }

    public void SetSize(float newWidth, float newHeight)
    {
        newWidth = MathF.Max(0f, newWidth);
        newHeight = MathF.Max(0f, newHeight);
        if (width == newWidth && height == newHeight)
            return;
        var change = new Vector2(newWidth - width, newHeight - height);
        (width, height) = (newWidth, newHeight);
        SizeChanged(change);
        Parent?.ChildResized(this);
    }

    protected virtual void PositionChanged(Vector2 way) { }

    protected virtual void SizeChanged(Vector2 change) { }

    /// <summary>Centres the object in its parent or the root, and keeps it there when the size changes.</summary>
    public void Centre()
    {
        Vector2 room = (Parent ?? Root).Size;
        Position = new Vector2(MathF.Round((room.X - width) / 2), MathF.Round((room.Y - height) / 2));
        Pin = Pin.Middle;
    }

    /// <summary>Gives the object the size of the root, also when that changes.</summary>
    public void FillRoot()
    {
        Position = Vector2.Zero;
        Size = Root.Size;
        Pin = Pin.Fill;
    }

    public Vector2 LocalToRoot(Vector2 point)
    {
        for (UiObject? o = this; o is not null and not UiRoot; o = o.Parent)
            point = Vector2.Transform(point, o.Matrix) + (o.Parent?.Shift ?? Vector2.Zero);
        return point;
    }

    public Vector2 RootToLocal(Vector2 point)
    {
        if (this is UiRoot)
            return point;
        point = Parent is { } parent ? parent.RootToLocal(point) - parent.Shift : point;
        return Matrix3x2.Invert(Matrix, out Matrix3x2 back) ? Vector2.Transform(point, back) : Vector2.Zero;
    }
}
