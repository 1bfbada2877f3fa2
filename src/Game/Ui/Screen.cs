using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A screen of the lobby. It is redrawn when it opens, and on the events that it has given to RedrawOn.</summary>
public abstract class Screen<T> : SimpleWindow<T> where T : UiComponent
{
    /// <summary>Called once, after the layout was created, to set up buttons and lists.</summary>
    protected virtual void Build() { }

    /// <summary>Shows the current state.</summary>
    protected abstract void Redraw();

    /// <summary>Called when the player presses the back button.</summary>
    protected virtual void OnBackClick() => GoBack();

    /// <summary>Returns to the previous screen.</summary>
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
        // a login sends no message about things that are gone
        RedrawOn(ReceiveMsg.RECEIVE_CONNECT_GAME);
    }

    protected void RedrawOn(params ReadOnlySpan<LobbyEvent> events)
    {
        foreach (LobbyEvent name in events)
            this.ListenLobby(name, Redraw);
    }

    /// <summary>For events with an argument.</summary>
    protected void RedrawOn<TNews>(LobbyEvent name) => this.ListenLobby<TNews>(name, _ => Redraw());

    /// <summary>A parameter of this screen, or the default if there is none of this type.</summary>
    protected TGiven Given<TGiven>(int place, TGiven otherwise) => param.ElementAtOrDefault(place) is TGiven given ? given : otherwise;
}

/// <summary>A dialog in the middle of a screen.</summary>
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
