using Saltwing.Engine.Ui;
using Saltwing.Game.FightPage;

namespace Saltwing.Game;

/// <summary>A thumb on a base that one finger at a time drags about. Mouse, keys and gamepad push the same stick.</summary>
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

    /// <summary>The offset in logical pixels, y down.</summary>
    public event Action<Vector2>? onMove, onEnd;

    /// <summary>How far the thumb goes.</summary>
    public int radius { get; set; }

    public bool lockY { get; set; }

    public bool blockLeft { get; set; }

    public bool blockRight { get; set; }

    public int touchId { get; private set; } = Free;

    /// <summary>No finger is on the stick, but keys, mouse or gamepad push it.</summary>
    public bool HeldByHands => touchId == Hands;

    public Vector2 _offset { get; private set; }

    /// <summary>Where the thumb rests, as the middle of it.</summary>
    protected Vector2 Rest { get; private set; }

    protected abstract float ReturnTime { get; }

    /// <summary>Moves the stick without a finger; zero lets go. A finger on the stick comes first.</summary>
    /// <param name="steady">tell the listeners although nothing has changed</param>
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

    /// <summary>Puts the thumb and tells the listeners.</summary>
    protected void MoveTo(Vector2 offset)
    {
        _offset = Clamp(offset);
        Put(Base + _offset);
        onMove?.Invoke(_offset);
    }

    /// <summary>What the thumb is dragged about.</summary>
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

    /// <summary>Onto the rim, in the direction of the finger.</summary>
    Vector2 Clamp(Vector2 d)
    {
        float length = d.Length();
        return length > radius ? d * (radius / length) : d;
    }

    void Take(int id)
    {
        touchId = id;
        // the page may have grown since the last time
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
