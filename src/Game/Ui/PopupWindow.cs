using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A modal dialog that grows when it appears. It is created once and shown again.</summary>
public abstract class PopupWindow : UiWindow
{
    /// <summary>Sorting order of dialogs: above every screen, below menus and tips.</summary>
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
        // dialogs also open while the battle is paused
        this.TweenScale(Vector2.One, GrowSeconds).InRealTime();
    }
}
