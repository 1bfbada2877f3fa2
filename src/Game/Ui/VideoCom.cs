using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Plays short films inside a component. A film is no recording but a template with animated objects, shown on a stage of its own.
/// Only the gallery uses it.</summary>
public sealed class VideoCom : Component
{
    /// <summary>Templates below <see cref="ResPaths.Cutscene"/>, created in advance so that they start without delay.</summary>
    static readonly string[] films = [PanelFilms.Pass, PanelFilms.Climb, PanelFilms.Dive];

    readonly List<UiModel> player = [];
    Basics.VideoPanel? hostComponent;
    UiGraph? screen;

    public void Init(Basics.VideoPanel host)
    {
        hostComponent = host;
        host.videoGroup.Visible = false;
    }

    public void PrepareVideo()
    {
        foreach (string film in films)
            player.Add(Make(film));
    }

    public void PlayVideo(int index)
    {
        if (hostComponent is not { } host || index >= films.Length)
            return;
        while (player.Count <= index)
            player.Add(Make(films[player.Count]));
        host.videoGroup.Visible = true;
        if (screen is null)
        {
            screen = new UiGraph { Size = host.videoLoader.Size };
            var frame = new UiComponent();
            frame.AddChild(screen);
            host.videoLoader.Hold(frame);
        }
        screen.Show(player[index], keepOld: true);
        var moving = new List<FilmPath>();
        player[index].Content?.Collect(moving);
        foreach (FilmPath path in moving)
            path.Restart();
    }

    /// <summary>Only hides the film; the same one can be played again. Nothing in the game calls it.</summary>
    public void CloseVideo()
    {
        if (hostComponent is not null)
            hostComponent.videoGroup.Visible = false;
    }

    protected override void OnRelease()
    {
        foreach (UiModel film in player)
            film.Dispose();
    }

    UiModel Make(string film)
    {
        Vector2 size = hostComponent?.videoLoader.Size ?? new Vector2(640, 360);
        var stage = new UiModel(size.X, size.Y);
        stage.Show(Templates.Create(ResPaths.Cutscene + film), 1f);
        return stage;
    }
}
