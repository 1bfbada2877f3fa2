using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Opening film of mission 1: smoke on the horizon, a patrol, and the player's plane.</summary>
public sealed class Mission1Film : MissionFilm
{
    public const int Mission = 1;

    const string Approach = "mission1-approach", Patrol = "mission1-patrol", Own = "mission1-own";
    const float FadeSeconds = 1f, DarkSeconds = 1.1f, SoupAfter = 4.8f;

    const float FreighterSize = 1.5f, FreighterFire = 24f, BurningFor = 60f;

    static readonly Vector3 freighter = new(-900f, -2f, 1700f);

    /// <summary>Smoke of the freighter. It can be seen from six kilometres away, so it stays in the air for a minute and drifts far.</summary>
    static readonly ParticleKind pall = Fumes.Column(36f, burning: true) with
    {
        Rate = 3f, Life = (34f, BurningFor), Growth = 11f, Drag = 0.035f, Grown = BurningFor,
    };

    protected override void OnAwake()
    {
        foreach (string film in (string[])[Approach, Patrol, Own])
            MovieAnimation.Instance.PreInitAnimation(film, film);
        SetFreighterOnFire();
        this.Listen<MissionEnded>(end =>
        {
            if (end.Won)
                Run(CallHome());
        });
    }

    /// <summary>Plays the last radio messages. Later missions do not need this, because they end with a dialogue of their own.</summary>
    static IEnumerator<Wait> CallHome()
    {
        GameVoiceCtrl.Instance.PlayNormalVoice(SoundKey.VoiceMissionWin);
        yield return Wait.Real(SoupAfter);
        GameVoiceCtrl.Instance.PlayNormalVoice(SoundKey.VoiceMissionClear);
    }

    /// <summary>Places the burning freighter, whose smoke the film shows. It burns during the whole battle.</summary>
    static void SetFreighterOnFire()
    {
        SceneObject ship = Ships.Cargo.Place();
        ship.SetPose(freighter, Space.Euler(2f, 55f, 9f));
        ship.LocalScale = new Vector3(FreighterSize);
        new SceneObject("Pall") { Position = ship.ToWorld(new Vector3(0f, 8f, -10f)) }.Add(new ParticleSystem(pall, looping: true));
        Trails.Column(FreighterFire, burning: true).Position = ship.ToWorld(new Vector3(0f, 8f, 30f));
    }

    public override IEnumerator<Wait> Opening()
    {
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.Instance.PlayAnimation(Approach);
        ASHelper.PlaySound(SoundKey.IntroCutscene);
        yield return 5.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
        MovieAnimation.Instance.StopAnimation(Approach);
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.Instance.PlayAnimation(Patrol);
        Run(Say("m1-opening-1"));
        yield return 5.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
        MovieAnimation.Instance.StopAnimation(Patrol);
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.Instance.PlayAnimation(Own);
        yield return 6f;
        Run(Say("m1-opening-2"));
        yield return 2f;
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        yield return 2.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
    }
}
