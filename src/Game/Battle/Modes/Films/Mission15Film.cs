using Saltwing.Game.Effects;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The ferry over which the flying boat hangs, and how the boat comes down on water after eleven years.</summary>
public sealed class Mission15Film : MissionFilm
{
    public const int Mission = 15;

    /// <summary>So high she is when the film shows her: the rest of the way down is long.</summary>
    const float LastMetres = 190f;

    /// <summary>Beside the place where she will touch the water.</summary>
    static readonly Vector3 eye = new(250f, 0f, 330f);

    const float EyeHeight = 20f;

    Routine? shot;

    protected override void OnAwake()
    {
        Sights.Launch(new Course(static () => Ships.Patience, -3600f, 3100f, 1100f, 11f));
        this.Listen(FightConst.UNIT_DEAD_OBJECT, dead =>
        {
            // her parts go first
            if (dead.Get<UnitWrap>()?.unitAction.specificType == UnitSpecificType.BossPlane && dead.GetBelow<Remains>()?.Object is { } boat)
                shot ??= Run(Watch(boat));
        });
        this.Listen<MissionEnded>(_ =>
        {
            if (shot is null)
                return;
            shot.Stop();
            BattleCamMgr.Instance.CloseMovCam();
        });
    }

    static IEnumerator<Wait> Watch(SceneObject boat)
    {
        MissionShow.HidePage(true);
        BattleCamMgr.Instance.OpenMovieCam();
        yield return Wait.Frame;
        boat.Position = boat.Position with { Y = MathF.Min(boat.Position.Y, LastMetres) };
        // no smoke marks the way that she did not fall
        boat.GetBelow<SmokeTrail>()?.Play();
        Vector3 place = boat.Position + Space.Rotate(Space.Look(boat.Forward with { Y = 0f }), eye);
        place.Y = MathF.Max(Ground.HeightAt(place.X, place.Z), 0f) + EyeHeight;
        while (boat.Exists())
        {
            BattleCamMgr.Instance.movieCam.Object.SetPose(place, Space.Look(boat.Position - place));
            yield return Wait.Frame;
        }
    }
}
