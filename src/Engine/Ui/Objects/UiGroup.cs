using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum Flow : byte { Free, Row, Column }

/// <summary>Children of the same parent that show, fade and move together, and may stand in a row or column.</summary>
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

    /// <summary>Between the members of a row or column.</summary>
    public float Gap { get; set; }

    /// <summary>Where a row that is not as long as the group stands in it.</summary>
    public Align Align { get; set; }

    public IEnumerable<UiObject> Members => Parent?.Children.Where(c => c.Group == this) ?? [];

    internal float FullAlpha => Alpha * (Group?.FullAlpha ?? 1f);

    /// <summary>Puts the members one after another; hidden ones leave no gap.</summary>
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

    /// <summary>A row is put in order before it is next drawn or asked for.</summary>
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
        // arrows of the battle page move in every frame: nothing may be allocated here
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
