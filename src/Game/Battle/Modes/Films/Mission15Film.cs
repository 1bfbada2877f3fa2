using Saltwing.Game.Effects;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery and final film of mission 15: the ferry below the flying boat, and the boat's landing on the water.</summary>
public sealed class Mission15Film : MissionFilm
{
    public const int Mission = 15;

    /// <summary>Position of the flying boat when the film begins: low, so that the landing does not take too long, and over open water far from the fight.
    /// Above the landing, its planes would hang still in the sky, and its last missiles would fall from there.</summary>
    static readonly Vector3 approach = new(9000f, 190f, -3000f);

    /// <summary>Position of the camera relative to the flying boat.</summary>
    static readonly Vector3 eye = new(250f, 0f, 330f);

    const float EyeHeight = 20f;

    protected override void OnAwake()
    {
        Sights.Launch(new Course(static () => Ships.Patience, -3600f, 3100f, 1100f, 11f));
        this.Listen(FightConst.UNIT_DEAD_OBJECT, dead =>
        {
            // the boat's parts are lost before the boat itself
            if (dead.Get<UnitWrap>()?.unitAction.specificType == UnitSpecificType.BossPlane && dead.GetBelow<Remains>()?.Object is { } boat)
                Run(Watch(boat));
        });
    }

    static IEnumerator<Wait> Watch(SceneObject boat)
    {
        yield return Wait.Frame;
        MissionShow.HidePage(true);
        BattleCamMgr.Instance.OpenMovieCam();
        // the player's last missiles would follow the boat
        FightMgr.Inst!.CallOffMissiles(Camps.Blue);
        boat.Position = approach;
        RestartSmoke(boat);
        Vector3 place = boat.Position + Space.Rotate(Space.Look(boat.Forward with { Y = 0f }), eye);
        place.Y = MathF.Max(Ground.HeightAt(place.X, place.Z), 0f) + EyeHeight;
        while (boat.Exists())
        {
            BattleCamMgr.Instance.movieCam.Object.SetPose(place, Space.Look(boat.Position - place));
            yield return Wait.Frame;
        }
    }

    /// <summary>Without this, the smoke would show lines from the boat's old place.</summary>
    static void RestartSmoke(SceneObject boat)
    {
        boat.GetBelow<SmokeTrail>()?.Play();
        var fumes = new List<ParticleSystem>();
        boat.Collect(fumes);
        foreach (ParticleSystem one in fumes)
        {
            if (one is { IsPlaying: true, Kind.Spacing: > 0f })
                one.Play();
        }
    }
}
