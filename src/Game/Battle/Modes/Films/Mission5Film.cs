namespace Saltwing.Game;

/// <summary>Scenery and film of mission 5: flash bombs light survey poles during a storm, and finally a ship on dry land.</summary>
public sealed class Mission5Film : MissionFilm
{
    public const int Mission = 5;

    /// <summary>Seconds that a flash bomb burns over a pole, and over the ship.</summary>
    const float PoleSeconds = 1.6f, ShipSeconds = 7f;
    const float Height = 45f;

    /// <summary>Shots of the film, relative to the ship: position of the camera at the beginning and at the end, the point that it looks
    /// at, and seconds.</summary>
    static readonly (Vector3 From, Vector3 To, Vector3 At, float Seconds)[] shots =
    [
        (new(46, 9, 158), new(34, 8, 112), new(0, 17, 40), 6f),
        (new(80, 22, -70), new(62, 40, 45), new(0, 20, 10), 7f),
        (new(-150, 45, 230), new(-260, 95, 330), new(0, 12, 20), 30f),
    ];

    MovieAnimationCom? shot;

    protected override void OnAwake()
    {
        ShipTracks.Lay();
        this.Listen<Lit>(lit => Light(lit.What, lit.IsTheShip));
        this.Listen<MissionEnded>(_ => StopShot());
    }

    void Light(SceneObject what, bool isShip)
    {
        float seconds = isShip ? ShipSeconds : PoleSeconds;
        var flare = new SceneObject("Flash bomb") { Position = what.Position + Vector3.UnitY * Height };
        flare.Add(new Flash { Strength = isShip ? 9f : 7f, Reach = isShip ? 260f : 160f, Blink = 0.25f, Burning = seconds, Fire = 0.6f });
        flare.Destroy(seconds * 5f);
        if (isShip)
            Run(Reveal(what));
    }

    IEnumerator<Wait> Reveal(SceneObject ship)
    {
        FightMainPageLogic.Instance.Hide(true);
        foreach (var (from, to, at, seconds) in shots)
        {
            StopShot();
            var film = new SceneObject("The ship");
            film.SetPose(ship.Position, ship.Rotation);
            var eye = new SceneObject("Eye", film);
            eye.Add(new FilmPath([from, to], seconds) { LookFrom = at });
            shot = film.Add(new MovieAnimationCom { cameraParent = eye });
            shot.Play();
            yield return seconds;
        }
    }

    void StopShot()
    {
        if (!shot.Exists())
            return;
        shot.Stop();
        shot.Object.Destroy();
        shot = null;
    }
}
