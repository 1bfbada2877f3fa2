using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Covers the screen while the game looks for its server.</summary>
public sealed class ScoketConnectWindow : UiWindow
{
    Basics.ScoketConnectWindow? content;

    protected override void OnInit()
    {
        ContentPane = content = Basics.ScoketConnectWindow.CreateInstance();
        SortingOrder = PopupWindow.Layer;
    }

    protected override void OnShown()
    {
        Centre();
        Modal = true;
        content!.t0.Speed = 0.5f;
        content.t0.Play();
    }
}
