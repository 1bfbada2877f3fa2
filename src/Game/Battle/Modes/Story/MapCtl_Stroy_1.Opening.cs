/*
 * Plays three filmed shots before the battle and then starts the first wave. PlayEnterVideo runs
 * Film as a separate routine and watches for input each frame, so it can stop the film at any
 * point. Whether the film ends or is cut, both ways meet in the same closing steps, with a
 * fade-out as the last order to the curtain. PrepareFilms has to load the shots under the names
 * that Film plays.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The film before the first battle. Any key cuts it short.</summary>
public sealed partial class MapCtl_Stroy_1
{
    const string Approach = "mission1-approach", Patrol = "mission1-patrol", Own = "mission1-own";
    /// <summary>
    /// DarkSeconds is slightly longer than FadeSeconds, so shots are swapped only after the fade
    /// has finished.
    /// </summary>
    const float FadeSeconds = 1f, DarkSeconds = 1.1f, CutSeconds = 0.25f;

    const float FreighterSize = 1.5f, FreighterSmoke = 95f;

    static readonly Vector3 freighter = new(-900f, -2f, 1700f);

    static FighterFadeWindow Curtain => UIWindowManager.Instance.OpenWindow<FighterFadeWindow>();

    static void PrepareFilms()
    {
        foreach (string film in (string[])[Approach, Patrol, Own])
            MovieAnimation.inst.PreInitAnimation(film, film);
    }

    /// <summary>The smoke on the horizon of which the film speaks: the patrol has found a freighter. It burns as long as the battle
    /// lasts.</summary>
    static void SetFreighterOnFire()
    {
        SceneObject ship = Ships.Cargo.Place();
        ship.SetPose(freighter, Space.Euler(2f, 55f, 9f));
        ship.LocalScale = new Vector3(FreighterSize);
        // The first column has size 95 and only smokes, as 95 < 95 is false; the second has 23.75
        // and burns. ToWorld needs the ship's final pose, so this comes last.
        foreach (var (smoke, ahead) in (ReadOnlySpan<(float, float)>)[(FreighterSmoke, -10f), (FreighterSmoke / 4f, 30f)])
            Trails.Column(smoke, burning: smoke < FreighterSmoke).Position = ship.ToWorld(new Vector3(0f, 8f, ahead));
    }

    IEnumerator<Wait> PlayEnterVideo()
    {
        yield return Wait.Until(() => FightScene.Exist && FightScene.inst.LevelFullReady);
        HidePage(true);
        Routine film = Run(Film());
        while (film.Running && !Impatient())
            yield return Wait.Frame;
        // Still running means that the player cut it short. A film that ended by itself has
        // already faded out.
        if (film.Running)
        {
            film.Stop();
            Curtain.FadeOut(CutSeconds);
            yield return Wait.Real(CutSeconds);
        }
        // A cut can leave a shot playing, and can come before Film has switched on the flying
        // sound, so both are settled here for either way.
        MovieAnimation.inst.StopAll();
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        HidePage(false);
        FightMgr.Inst!.playEnterVideo = false;
        Run(FirstWave());
    }

    /// <summary>
    /// Uncut, the waits add up to 23.9 seconds: 6.3 for each of the first two shots and 11.3 for
    /// the last.
    /// </summary>
    IEnumerator<Wait> Film()
    {
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.inst.PlayAnimation(Approach);
        ASHelper.PlaySound(SoundKey.IntroCutscene);
        yield return 5.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
        MovieAnimation.inst.StopAnimation(Approach);
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.inst.PlayAnimation(Patrol);
        Say("m1-opening-1");
        yield return 5.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
        MovieAnimation.inst.StopAnimation(Patrol);
        Curtain.FadeIn(FadeSeconds);
        MovieAnimation.inst.PlayAnimation(Own);
        yield return 6f;
        Say("m1-opening-2");
        yield return 2f;
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        yield return 2.2f;
        Curtain.FadeOut(FadeSeconds);
        yield return DarkSeconds;
    }

    /// <summary>
    /// Struck covers the keyboard; mouse, gamepad and touch are asked separately.
    /// </summary>
    bool Impatient()
    {
        Input input = World.Input;
        return input.Struck.Count > 0 || input.Pressed(MouseButton.Left) || input.Pressed(PadButton.South) || input.Touches.Count > 0;
    }
}
