using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Indicator of one round of the selected weapon: ready, or reloading.</summary>
public sealed class MisFreshCom
{
    FightPage.ReloadCell cell = null!;

    public bool isReady { get; private set; } = true;

    public void Init(FightPage.ReloadCell component) => cell = component;

    /// <param name="share">progress of reloading; null when there is no such round</param>
    public void Show(float? share)
    {
        cell.Visible = share is not null;
        cell.fillImage.FillAmount = share ?? 1f;
        bool ready = share is null or >= 1f;
        if (ready == isReady)
            return;
        isReady = ready;
        cell.icon.Colour = ready ? Colour.White : Palette.Warning;
    }
}
