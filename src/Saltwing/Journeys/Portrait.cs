using System.Collections;
using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Journeys;

/// <summary>A picture of something that takes part in a battle, wherever the player is: its bow, from a little above.</summary>
static class Portrait
{
    static readonly Vector3 from = Space.Normal(new Vector3(0.8f, 0.25f, 0.6f));

    public static IEnumerator Take(Traveller who, string kind, float metres, string name)
    {
        if (!Enum.TryParse(kind, ignoreCase: true, out UnitSpecificType wanted))
            throw new JourneyFailure($"there is no {kind}; there are: {string.Join(", ", Enum.GetNames<UnitSpecificType>())}");
        FightUnitsInfo all = FightUnitsInfo.inst;
        UnitWrap unit = all.enemyUnitMangerList.Concat(all.friendUnitMangerList).Concat(all.thirdPartyUnitMangerList).FirstOrDefault(unit => unit.unitAction.specificType == wanted)
            ?? throw new JourneyFailure($"no {kind} takes part");
        Vector3 eye = unit.Object.ToWorld(from * metres / unit.Object.Scale);
        eye.Y = MathF.Max(eye.Y, Ground.HeightAt(eye.X, eye.Z) + 4f);
        BattleCamMgr.inst.OpenMovieCam();
        BattleCamMgr.inst.movieCam.Object.SetPose(eye, Space.Look(unit.Object.Position - eye));
        FightMainPageLogic.inst.Hide(true);
        who.Picture(name);
        FightMainPageLogic.inst.Hide(false);
        BattleCamMgr.inst.CloseMovCam();
        yield return null;
    }
}
