using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A screen of the lobby. It draws itself when it opens and whenever something happens that it lists.</summary>
public abstract class Screen<T> : SimpleWindow<T> where T : UiComponent
{
    /// <summary>Once, when the pane stands: what its buttons do, how its rows look.</summary>
    protected virtual void Build() { }

    /// <summary>Shows what is true now.</summary>
    protected abstract void Redraw();

    /// <summary>What a press on the way back does.</summary>
    protected virtual void OnBackClick() => GoBack();

    /// <summary>To the screen before this one.</summary>
    protected void GoBack()
    {
        UIWindowManager.Instance.GoBack();
        Close();
    }

    protected override void OnInit()
    {
        base.OnInit();
        if (BackButton is { } back && back != CloseButton)
            back.OnClick.Add(OnBackClick);
        Build();
        Redraw();
        // a login says nothing of what is gone
        RedrawOn(ReceiveMsg.RECEIVE_CONNECT_GAME);
    }

    protected void RedrawOn(params ReadOnlySpan<LobbyEvent> events)
    {
        foreach (LobbyEvent name in events)
            this.ListenLobby(name, Redraw);
    }

    /// <summary>For events that bring something along.</summary>
    protected void RedrawOn<TNews>(LobbyEvent name) => this.ListenLobby<TNews>(name, _ => Redraw());

    /// <summary>The parameter at this place, as it was given when the screen was opened.</summary>
    protected TGiven Given<TGiven>(int place, TGiven otherwise) => param.ElementAtOrDefault(place) is TGiven given ? given : otherwise;
}

/// <summary>A question or a choice in the middle of the screen that it belongs to.</summary>
public abstract class Dialog<T> : Screen<T> where T : UiComponent
{
    public sealed override bool IsPopup => true;

    protected sealed override bool IsFullScreen => false;

    protected override void OnInit()
    {
        Root.ModalColour = Colour.Black.Fade(0.5f);
        Modal = true;
        base.OnInit();
    }
}
