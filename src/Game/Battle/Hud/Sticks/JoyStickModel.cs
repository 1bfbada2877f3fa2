using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Touch handling of the small sticks: the thumb jumps to the finger, and the base stays in place or follows.</summary>
public sealed class JoyStickModel : StickModel
{
    readonly bool _keepCenterShown, unMoveCenter;
    Vector2 start, last;

    /// <param name="keepCenterShown">false shows the base only while a finger holds the stick</param>
    /// <param name="unMoveCenter">true keeps the base in its place and the thumb within it</param>
    public JoyStickModel(UiComponent view, bool keepCenterShown, bool unMoveCenter) : base(view)
    {
        (_keepCenterShown, this.unMoveCenter) = (keepCenterShown, unMoveCenter);
        _center.Visible = keepCenterShown;
        _touchArea.OnTouchBegin.Add(OnTouchBegin);
        _touchArea.OnTouchMove.Add(OnTouchMove);
        _touchArea.OnTouchEnd.Add(End);
    }

    protected override float ReturnTime => 0.2f;

    protected override Vector2 Base => start;

    protected override void Pushed()
    {
        start = last = Rest;
        _center.Visible = true;
    }

    protected override void OnReturnComplete()
    {
        _center.Visible = _keepCenterShown;
        _center.Position = Rest - _center.Size / 2;
    }

    protected override void Put(Vector2 middle) => base.Put(unMoveCenter ? InBase(middle) : middle);

    void OnTouchBegin(UiEvent e)
    {
        if (!Begin(e))
            return;
        Vector2 p = _view.RootToLocal(e.Position);
        p.X = Math.Clamp(p.X, 0f, _touchArea.Width);
        p = Held(Vector2.Max(p, new Vector2(0f, _touchArea.Y)));
        start = last = p;
        _center.Visible = true;
        if (!unMoveCenter)
            _center.Position = p - _center.Size / 2;
        Put(p);
        TellBegin();
    }

    void OnTouchMove(UiEvent e)
    {
        if (e.TouchId != touchId)
            return;
        Vector2 p = Held(_view.RootToLocal(e.Position));
        Vector2 thumb = _button.Position + _button.Size / 2;
        MoveTo(thumb + p - last - start);
        last = p;
    }

    Vector2 Held(Vector2 p)
    {
        if (lockY)
            p.Y = Rest.Y;
        if (blockLeft)
            p.X = MathF.Max(p.X, Rest.X);
        if (blockRight)
            p.X = MathF.Min(p.X, Rest.X);
        return p;
    }

    Vector2 InBase(Vector2 p) => Vector2.Clamp(p, Rest - _center.Size / 2, Rest + _center.Size / 2);
}
