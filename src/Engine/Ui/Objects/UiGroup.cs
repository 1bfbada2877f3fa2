using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum Flow : byte { Free, Row, Column }

/// <summary>Children of the same parent that are shown, faded and moved together. They can be arranged in a row or column.</summary>
public sealed class UiGroup : UiObject
{
    Flow flow;
    bool arranging, stale;

    public Flow Flow
    {
        get => flow;
        set
        {
            flow = value;
            MembersChanged();
        }
    }

    /// <summary>Space between the members of a row or column.</summary>
    public float Gap { get; set; }

    /// <summary>Alignment of the members when they do not fill the group.</summary>
    public Align Align { get; set; }

    public IEnumerable<UiObject> Members => Parent?.Children.Where(c => c.Group == this) ?? [];

    /// <summary>Arranges the members in a row or column. Hidden ones leave no gap.</summary>
    public void Arrange()
    {
        if (flow == Flow.Free || arranging || Parent is null)
            return;
        arranging = true;
        stale = false;
        List<UiObject> shown = Members.Where(m => m.TakesRoom).ToList();
        bool row = flow == Flow.Row;
        float length = shown.Sum(m => row ? m.Width : m.Height) + Gap * Math.Max(0, shown.Count - 1);
        float room = row ? Width : Height;
        float at = Align switch { Align.Centre => (room - length) / 2, Align.End => room - length, _ => 0 };
        foreach (UiObject member in shown)
        {
            if (row)
                member.X = X + at;
            else
                member.Y = Y + at;
            at += (row ? member.Width : member.Height) + Gap;
        }
        arranging = false;
    }

    /// <summary>Schedules a new arrangement, which is done before the group is next drawn.</summary>
    internal void MembersChanged()
    {
        if (flow == Flow.Free || arranging || stale)
            return;
        stale = true;
        Root.Later(this, Arrange);
    }

    protected override void PositionChanged(Vector2 way)
    {
        if (arranging || Parent is null)
            return;
        // called in every frame for the arrows of the battle, so it must not allocate
        IReadOnlyList<UiObject> all = Parent.Children;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Group == this)
                all[i].Position += way;
        }
    }

    protected override void SizeChanged(Vector2 change) => MembersChanged();

    protected internal override void Draw(Canvas canvas) { }

    internal override UiObject? HitTest(Vector2 point) => null;
}
