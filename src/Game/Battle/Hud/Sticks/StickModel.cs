using Saltwing.Engine.Ui;
using Saltwing.Game.FightPage;

namespace Saltwing.Game;

/// <summary>Stick on the screen: a thumb that one finger drags around on a base. Mouse, keys and gamepad move the same stick.</summary>
public abstract class StickModel
{
    public const int Free = -1;

    const int Hands = -2;

    static readonly Colour heldTint = Palette.Gold;

    protected readonly UiComponent _view;
    protected readonly StickKnob _button;
    protected readonly UiGraph _touchArea;
    protected readonly UiImage _center;
    UiTween? _tweener;

    protected StickModel(UiComponent view)
    {
        _view = view;
        _button = view.Child<StickKnob>("_button");
        _touchArea = view.Child<UiGraph>("_touchArea");
        _center = view.Child<UiImage>("_center");
    }

    public event Action? onBegin;

    /// <summary>Events with the position of the thumb in logical pixels, y down.</summary>
    public event Action<Vector2>? onMove, onEnd;

    /// <summary>Largest distance of the thumb from the middle.</summary>
    public int radius { get; set; }

    public bool lockY { get; set; }

    public bool blockLeft { get; set; }

    public bool blockRight { get; set; }

    public int touchId { get; private set; } = Free;

    /// <summary>True while keys, mouse or gamepad push the stick instead of a finger.</summary>
    public bool HeldByHands => touchId == Hands;

    public Vector2 _offset { get; private set; }

    /// <summary>Middle of the thumb's resting position.</summary>
    protected Vector2 Rest { get; private set; }

    protected abstract float ReturnTime { get; }

    /// <summary>Moves the stick without a finger; zero releases it. While a finger holds the stick, this does nothing.</summary>
    /// <param name="steady">whether to raise the event even when nothing has changed</param>
    public void Push(Vector2 offset, bool steady = false)
    {
        if (touchId >= 0)
            return;
        offset = Allowed(offset);
        if (offset == Vector2.Zero)
        {
            if (touchId == Hands)
                Release();
            return;
        }
        if (touchId == Free)
        {
            Take(Hands);
            Pushed();
            onBegin?.Invoke();
        }
        if (steady || offset != _offset)
            MoveTo(offset);
    }

    /// <summary>Moves the thumb and raises the event.</summary>
    protected void MoveTo(Vector2 offset)
    {
        _offset = Clamp(offset);
        Put(Base + _offset);
        onMove?.Invoke(_offset);
    }

    /// <summary>Point around which the thumb is dragged.</summary>
    protected virtual Vector2 Base => Rest;

    protected virtual void Pushed() { }

    protected virtual void OnReturnComplete() { }

    protected bool Begin(UiEvent e)
    {
        if (touchId >= 0)
            return false;
        if (touchId == Hands)
            Release();
        Take(e.TouchId);
        e.CaptureTouch();
        return true;
    }

    protected void TellBegin() => onBegin?.Invoke();

    protected void End(UiEvent e)
    {
        if (e.TouchId == touchId)
            Release();
    }

    protected virtual void Put(Vector2 middle) => _button.Position = middle - _button.Size / 2;

    protected Vector2 Allowed(Vector2 way)
    {
        if (lockY)
            way.Y = 0f;
        if (way.X < 0f && blockLeft || way.X > 0f && blockRight)
            way.X = 0f;
        return way;
    }

    /// <summary>Limits a position to the stick's radius.</summary>
    protected virtual Vector2 Clamp(Vector2 d)
    {
        float length = d.Length();
        return length > radius ? d * (radius / length) : d;
    }

    void Take(int id)
    {
        touchId = id;
        // the page may have changed its size since the last touch
        if (_tweener is null)
            Rest = _button.Position + _button.Size / 2;
        _tweener?.Kill();
        _tweener = null;
        _button._thumb.Colour = heldTint;
    }

    void Release()
    {
        touchId = Free;
        _button._thumb.Colour = Colour.White;
        _tweener = _button.TweenPosition(Rest - _button.Size / 2, ReturnTime).InRealTime().Then(() =>
        {
            _tweener = null;
            OnReturnComplete();
        });
        Vector2 last = _offset;
        onEnd?.Invoke(last);
        _offset = Vector2.Zero;
    }
}
