using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>One missile below the wings: ready, or on its way back.</summary>
public sealed class MisFreshCom
{
    FightPage.ReloadCell cell = null!;
    float cd, elapsed;

    public bool isReady { get; private set; } = true;

    public bool reloading { get; private set; }

    public float Fill => cell.fillImage.FillAmount;

    public void Init(FightPage.ReloadCell component)
    {
        cell = component;
        Reset();
    }

    public void Reset()
    {
        (isReady, reloading) = (true, false);
        cell.fillImage.FillAmount = 1f;
        cell.icon.Colour = Colour.White;
    }

    public void Show(bool visible) => cell.Visible = visible;

    public void StartReload(float seconds, float passed)
    {
        (isReady, reloading, cd, elapsed) = (false, true, seconds, passed);
        cell.icon.Colour = Palette.Warning;
        ShowFill();
    }

    public void OnUpdate(float dt)
    {
        if (!reloading)
            return;
        elapsed += dt;
        if (elapsed >= cd)
            Reset();
        else
            ShowFill();
    }

    void ShowFill() => cell.fillImage.FillAmount = cd > 0f ? elapsed / cd : 1f;
}
