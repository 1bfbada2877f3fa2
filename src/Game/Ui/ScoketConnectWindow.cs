using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Covers the screen while the game connects to its server. After some seconds it names the server and offers to quit.</summary>
public sealed class ScoketConnectWindow : UiWindow
{
    const float Patience = 8f;

    Basics.ScoketConnectWindow? content;

    public override UiButton? BackButton => content is { btnQuit: { Visible: true } quit } ? quit : null;

    /// <summary>Text for the first or a repeated attempt to connect.</summary>
    public static string Calling(bool again)
    {
        ServerSettings server = Session.Get<ServerSettings>();
        return server.IsElsewhere ? I18n.Translate(again ? "start/noAnswerFrom" : "start/connectingTo", server.Host)
            : I18n.Translate(again ? "start/noAnswer" : "start/connecting");
    }

    protected override void OnInit()
    {
        ContentPane = content = Basics.ScoketConnectWindow.CreateInstance();
        SortingOrder = PopupWindow.Layer;
        content.btnQuit.OnClick.Add(NoticeMgr.Instance.AskQuit);
    }

    protected override void OnShown()
    {
        Centre();
        Modal = true;
        content!.t0.Speed = 0.5f;
        content.t0.Play();
        content.title.Text = Calling(again: false);
        content.btnQuit.Visible = false;
        Root.Timers.Once(Patience, OfferWayOut);
    }

    protected override void OnHide() => Root.Timers.Remove(OfferWayOut);

    void OfferWayOut()
    {
        content!.title.Text = Calling(again: true);
        content.btnQuit.Visible = true;
    }
}
