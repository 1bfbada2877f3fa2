using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The flight stick's touches. Free: the offset is the way of the finger from where it came down. Fixed: it is
/// the way from the middle of the base.</summary>
public sealed class JoyStickNewModel : StickModel
{
    readonly UiGraph _fixedTouchArea;
    Vector2 start, last;
    bool isFixed;

    public JoyStickNewModel(FightPage.FighterMainFrame view) : base(view)
    {
        _fixedTouchArea = view._fixedTouchArea;
        _touchArea.OnTouchBegin.Add(OnFreeBegin);
        _touchArea.OnTouchMove.Add(OnMove);
        _touchArea.OnTouchEnd.Add(End);
        _fixedTouchArea.OnTouchBegin.Add(OnFixedBegin);
        _fixedTouchArea.OnTouchMove.Add(OnMove);
        _fixedTouchArea.OnTouchEnd.Add(End);
        IsFixed = false;
    }

    public bool IsFixed
    {
        get => isFixed;
        set
        {
            isFixed = value;
            _touchArea.Visible = !value;
            _fixedTouchArea.Visible = value;
        }
    }

    protected override float ReturnTime => 0.05f;

    void OnFreeBegin(UiEvent e)
    {
        if (!Begin(e))
            return;
        start = last = Vector2.Clamp(_view.RootToLocal(e.Position), _touchArea.Position, _touchArea.Position + _touchArea.Size);
        TellBegin();
    }

    void OnFixedBegin(UiEvent e)
    {
        if (!Begin(e))
            return;
        start = last = Rest;
        TellBegin();
        OnMove(e);
    }

    void OnMove(UiEvent e)
    {
        if (e.TouchId != touchId)
            return;
        // what the finger went beyond the rim does not have to be taken back
        MoveTo(_offset + Allowed(_view.RootToLocal(e.Position) - last));
        last = start + _offset;
    }
}
