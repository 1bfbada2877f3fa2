using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A modal dialog that grows to its size when it appears. It is made once and shown again.</summary>
public abstract class PopupWindow : UiWindow
{
    const float GrowSeconds = 0.3f;
    static readonly Vector2 small = new(0.1f, 0.1f);

    protected override void OnInit()
    {
        Root.ModalColour = Colour.Black.Fade(0.5f);
        ContentPane = CreateContent();
        Centre();
        Modal = true;
    }

    protected abstract UiComponent CreateContent();

    protected override void OnShown()
    {
        Scale = small;
        // a paused battle has dialogs, too
        this.TweenScale(Vector2.One, GrowSeconds).InRealTime();
    }
}
