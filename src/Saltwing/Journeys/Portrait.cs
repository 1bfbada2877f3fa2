using System.Collections;
using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Journeys;

/// <summary>Takes a picture of a unit in the battle from its front and slightly above, wherever the player is.</summary>
static class Portrait
{
    /// <summary>Seconds to wait for the unit to appear.</summary>
    const float Patience = 40f;

    static readonly Vector3 from = Space.Normal(new Vector3(0.8f, 0.25f, 0.6f));

    /// <summary>All units in the battle; none until it has loaded.</summary>
    public static IEnumerable<UnitWrap> Units => !FightUnitsInfo.Exist ? []
        : [.. FightUnitsInfo.Instance.enemyUnitMangerList, .. FightUnitsInfo.Instance.friendUnitMangerList, .. FightUnitsInfo.Instance.thirdPartyUnitMangerList];

    public static IEnumerator Take(Traveller who, string kind, float metres, string name)
    {
        if (!Enum.TryParse(kind, ignoreCase: true, out UnitSpecificType wanted))
            throw new JourneyFailure($"there is no {kind}; there are: {string.Join(", ", Enum.GetNames<UnitSpecificType>())}");
        UnitWrap? unit;
        IEnumerator flight = Flight.Fly(who, Patience, Skill.Able.Name);
        while ((unit = Find(wanted)) is null)
        {
            if (!flight.MoveNext())
                throw new JourneyFailure($"no {kind} takes part");
            yield return flight.Current;
        }
        Vector3 eye = unit.Object.ToWorld(from * metres / unit.Object.Scale);
        Shoot(who, eye, unit.Object.Position, name);
    }

    /// <summary>Takes a picture from one place towards another, both written as x,y,z.</summary>
    public static IEnumerator View(Traveller who, string from, string to, string name)
    {
        Shoot(who, Place(from), Place(to), name);
        yield return null;
    }

    static Vector3 Place(string text) => text.Split(',') is [var x, var y, var z]
        ? new Vector3(Commands.Number(x), Commands.Number(y), Commands.Number(z))
        : throw new JourneyFailure($"{text} is no place, which is written x,y,z");

    static void Shoot(Traveller who, Vector3 eye, Vector3 at, string name)
    {
        eye.Y = MathF.Max(eye.Y, Ground.HeightAt(eye.X, eye.Z) + 4f);
        BattleCamMgr.Instance.OpenMovieCam();
        BattleCamMgr.Instance.movieCam.Object.SetPose(eye, Space.Look(at - eye));
        FightMainPageLogic.Instance.Hide(true);
        who.Picture(name);
        FightMainPageLogic.Instance.Hide(false);
        BattleCamMgr.Instance.CloseMovCam();
    }

    static UnitWrap? Find(UnitSpecificType kind) => Units.FirstOrDefault(unit => unit.unitAction.specificType == kind);
}
