using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Touch handling of the flight stick. In free mode the push is the distance of the finger from where it came down, in fixed mode that from the
/// middle of the base.</summary>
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

    /// <summary>Mouse and tilt ask for the push that the plane needs. With a low sensitivity it lies beyond the rim, which only stops fingers.</summary>
    protected override Vector2 Clamp(Vector2 d) => HeldByHands ? d : base.Clamp(d);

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
        // when the finger comes back from beyond the rim, the stick follows at once
        MoveTo(_offset + Allowed(_view.RootToLocal(e.Position) - last));
        last = start + _offset;
    }
}
