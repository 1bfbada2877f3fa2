using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A modal dialog that grows to its size when it appears. It is made once and shown again.</summary>
public abstract class PopupWindow : UiWindow
{
    /// <summary>Above every screen, whenever that opens; below its own menus and the tips.</summary>
    internal const int Layer = 500;

    const float GrowSeconds = 0.3f;
    static readonly Vector2 small = new(0.1f, 0.1f);

    protected override void OnInit()
    {
        SortingOrder = Layer;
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
