using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Creates arrows that point to missiles. Nothing in the game uses it: <see cref="RadarMap"/> has its own warnings.</summary>
public sealed class MissileRadar : MonoSingleton<MissileRadar>
{
    const float Lift = 70f;

    UiComponent container = null!;

    public void Init(UiComponent layer) => container = layer;

    public ScreenArrow Generate() => PutArrow(container, ScreenArrowType.Missile, Lift);

    public override void Release() { }

    /// <summary>Creates an arrow in the middle of the layer.</summary>
    internal static ScreenArrow PutArrow(UiComponent layer, ScreenArrowType kind, float lift = 0f)
    {
        FightPage.OffScreenArrow view = FightPage.OffScreenArrow.CreateInstance();
        layer.AddChild(view);
        view.Position = (layer.Size - view.Size) / 2f;
        view.arrowGroup.Y -= lift;
        ScreenArrow arrow = view.GetOrAdd<ScreenArrow>();
        arrow.Init(view, kind);
        return arrow;
    }
}
