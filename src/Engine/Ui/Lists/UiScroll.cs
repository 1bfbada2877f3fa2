using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Scrolls the content of a component by finger, wheel or code.</summary>
public sealed class UiScroll
{
    /// <summary>Distance in logical pixels that a finger may move before the touch is no longer a click.</summary>
    const float Sensitivity = 8f;

    /// <summary>Length of a flick, in seconds at the speed of the finger.</summary>
    const float Carry = 0.28f;
    const float WheelStep = 72f;

    /// <summary>Seconds without a movement after which a finger rests. The content then stays where it is when the finger lifts.</summary>
    const double RestSeconds = 0.1;

    /// <summary>Distance over which the content fades out at the edge.</summary>
    const float FadeEdge = 12f;

    readonly UiComponent owner;
    UiListeners? ended;
    Vector2 position, content;
    Vector2 from, to, speed, lastPoint, start;
    float time, duration;
    double lastMove;
    int touch = -1;
    bool moving, stale = true;

    internal UiScroll(UiComponent owner, bool across, bool down)
    {
        this.owner = owner;
        (Across, Down) = (across, down);
    }

    public bool Across { get; }

    public bool Down { get; }

    /// <summary>True when fingers can scroll. Otherwise only the wheel and code can.</summary>
    public bool TouchDrags { get; set; } = true;

    /// <summary>True when scrolling ends with a whole item at the edge.</summary>
    public bool Snaps { get; set; }

    /// <summary>True when scrolling moves by whole pages.</summary>
    public bool Paged { get; set; }

    /// <summary>True when the first item follows the last.</summary>
    public bool Endless { get; internal set; }

    public bool ShowsBar { get; set; } = true;

    /// <summary>Raised when the content has come to rest.</summary>
    public UiListeners OnScrollEnd => ended ??= new(owner);

    public Vector2 ViewSize => owner.Size;

    public Vector2 ContentSize
    {
        get
        {
            if (stale)
            {
                stale = false;
                content = owner is UiList list ? list.ContentSize : Extent();
            }
            return content;
        }
    }

    /// <summary>Scroll offset of the content; (0, 0) is its start.</summary>
    public Vector2 Position
    {
        get => position;
        set => MoveTo(value, animated: false);
    }

    public bool IsMoving => touch >= 0 && moving || duration > 0f;

    /// <summary>Scroll position from 0 to 1.</summary>
    public float Share
    {
        get
        {
            Vector2 most = Most;
            return Down ? (most.Y > 0 ? position.Y / most.Y : 0) : most.X > 0 ? position.X / most.X : 0;
        }
    }

    /// <summary>Position at which the current movement will end.</summary>
    Vector2 Aim => duration > 0f ? to : position;

    Vector2 Most => Vector2.Max(Vector2.Zero, ContentSize - ViewSize);

    /// <summary>True when the content is larger than the visible area.</summary>
    internal bool IsLong => Turns(Vector2.UnitY) || Turns(Vector2.UnitX);

    /// <summary>Distance of one step: an item, a page or a notch of the wheel.</summary>
    Vector2 Step => Paged ? ViewSize : Snaps && owner is UiList list ? list.StepSize : new Vector2(WheelStep);

    public void MoveTo(Vector2 target, bool animated, float seconds = 0.3f)
    {
        target = Within(target);
        if (!animated)
        {
            duration = 0f;
            Set(target);
            return;
        }
        if (target == position && duration == 0f)
            return;
        (from, to, time, duration) = (position, target, 0f, seconds);
    }

    public void ToTop(bool animated = false) => MoveTo(Vector2.Zero, animated);

    public void ToBottom(bool animated = false)
    {
        int tries = 0;
        do
            MoveTo(Most, animated);
        // new rows may have other lengths than expected, so try again
        while (!animated && position != Most && ++tries < 10);
    }

    public void StepRight(bool animated = true) => StepBy(new Vector2(1, 0), animated);

    public void StepLeft(bool animated = true) => StepBy(new Vector2(-1, 0), animated);

    /// <summary>Scrolls just far enough to show an area of the content.</summary>
    public void Reveal(Rect area, bool animated = false)
    {
        Vector2 target = position;
        target.X = area.X < target.X ? area.X : MathF.Max(target.X, area.Right - ViewSize.X);
        target.Y = area.Y < target.Y ? area.Y : MathF.Max(target.Y, area.Bottom - ViewSize.Y);
        MoveTo(target, animated);
    }

    /// <param name="pushed">how far the content in view has moved. The view follows it.</param>
    internal void ContentChanged(Vector2 pushed = default)
    {
        stale = true;
        (from, to) = (from + pushed, to + pushed);
        Set(touch < 0 && duration == 0f ? Within(position + pushed) : position + pushed);
    }

    /// <summary>Whether the content can be scrolled in a direction.</summary>
    internal bool Turns(Vector2 way) => way.Y != 0f ? Down && Most.Y > 1f : Across && Most.X > 1f;

    /// <summary>Scrolls one step for an arrow key. Returns false at the end.</summary>
    internal bool Turn(Vector2 way)
    {
        Vector2 before = Aim;
        Wheel(Down ? -way.Y : -way.X);
        return Aim != before;
    }

    internal bool Wheel(float notches)
    {
        Vector2 target = Aim - (Down ? Vector2.UnitY : Vector2.UnitX) * notches * Step;
        target = Within(target);
        if (target == position && duration == 0f)
            return false;
        MoveTo(target, animated: true, 0.16f);
        return true;
    }

    internal void TouchBegan(UiEvent e)
    {
        if (touch >= 0 || !TouchDrags)
            return;
        touch = e.TouchId;
        (start, lastPoint, speed) = (e.Position, e.Position, Vector2.Zero);
        // a touch that stops a movement is not a click
        moving = duration > 0f;
        duration = 0f;
        e.CaptureTouch(owner);
    }

    internal void TouchMoved(UiEvent e)
    {
        if (e.TouchId != touch)
            return;
        if (!moving)
        {
            Vector2 way = Vector2.Abs(e.Position - start);
            if ((Down ? way.Y : 0) < Sensitivity && (Across ? way.X : 0) < Sensitivity)
                return;
            if (!Endless && Most == Vector2.Zero)
                return;
            moving = true;
            UiObject.Root.CancelClick(touch);
        }
        Vector2 step = lastPoint - e.Position;
        lastPoint = e.Position;
        if (!Across)
            step.X = 0;
        if (!Down)
            step.Y = 0;
        float frame = MathF.Max(World.Current.Clock.RealDelta, 0.004f);
        speed = Vector2.Lerp(speed, step / frame, 0.5f);
        lastMove = World.Current.Clock.RealTime;
        Set(Within(position + step));
    }

    internal void TouchEnded(UiEvent e)
    {
        if (e.TouchId != touch)
            return;
        touch = -1;
        if (!moving)
        {
            Set(Within(position));
            return;
        }
        moving = false;
        if (World.Current.Clock.RealTime > lastMove + RestSeconds)
            speed = Vector2.Zero;
        Vector2 target = Rest(position + speed * Carry);
        if (target == position)
            ended?.Fire();
        else
            MoveTo(target, animated: true, Snaps || Paged ? 0.3f : 0.5f);
    }

    internal void Advance(float seconds)
    {
        if (duration <= 0f)
            return;
        time += seconds;
        float share = Smooth.Clamp01(time / duration);
        bool over = share >= 1f;
        if (over)
            duration = 0f;
        // the content may have shrunk since the movement began
        Set(Within(Vector2.Lerp(from, to, Ease.OutCubic.At(share))));
        // a touchpad or a fine wheel may stop in the middle of a page or an item
        if (over && Rest(position) != position)
            MoveTo(Rest(position), animated: true);
        else if (over)
            ended?.Fire();
    }

    /// <summary>Clips the content. An edge only fades when there is more content behind it.</summary>
    internal void Clip(Canvas canvas)
    {
        float height = owner.Height, fade = Down ? FadeEdge : 0f;
        float above = MathF.Min(fade, MathF.Max(0f, position.Y)), below = MathF.Min(fade, MathF.Max(0f, Most.Y - position.Y));
        // the frame around a focused row is slightly wider than the row
        const float Frame = 7f;
        canvas.Clip(new Rect(-Frame, above - fade - Frame, owner.Width + 2 * Frame, height + 2 * (fade + Frame) - above - below), fade);
    }

    internal void DrawBar(Canvas canvas)
    {
        Vector2 most = Most;
        if (!ShowsBar || Endless || Paged || (Down ? most.Y : most.X) <= 0f)
            return;
        // the bar is drawn beside the rows, because they may fill the whole width
        const float Thick = 3f, Shortest = 24f, Gap = 4f;
        float room = Down ? ViewSize.Y : ViewSize.X, all = Down ? ContentSize.Y : ContentSize.X;
        float length = MathF.Max(Shortest, room * room / all), at = (room - length) * Share;
        Rect bar = Down ? new Rect(owner.Width + Gap, at, Thick, length) : new Rect(at, owner.Height + Gap, length, Thick);
        Looks.FillRect(canvas, bar, Colour.White.Fade(IsMoving ? 0.55f : 0.28f));
    }

    void StepBy(Vector2 way, bool animated) => MoveTo(Rest(Aim + way * Step), animated);

    void Set(Vector2 value)
    {
        if (value == position)
            return;
        position = value;
        owner.Scrolled();
    }

    Vector2 Rest(Vector2 target)
    {
        Vector2 step = Paged ? ViewSize : Snaps ? Step : Vector2.Zero;
        if (Across && step.X > 0)
            target.X = MathF.Round(target.X / step.X) * step.X;
        if (Down && step.Y > 0)
            target.Y = MathF.Round(target.Y / step.Y) * step.Y;
        return Within(target);
    }

    Vector2 Within(Vector2 target) => Endless
        ? new Vector2(Across ? target.X : 0, Down ? target.Y : 0)
        : Vector2.Clamp(target, Vector2.Zero, Most);

    Vector2 Extent()
    {
        Vector2 size = Vector2.Zero;
        foreach (UiObject child in owner.Children)
        {
            if (child.TakesRoom)
                size = Vector2.Max(size, child.Position + child.Size);
        }
        return size;
    }
}
