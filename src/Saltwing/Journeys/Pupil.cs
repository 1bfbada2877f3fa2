using System.Collections;
using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>Plays the flight lesson as a beginner: follows the teacher's instructions with the journey's input device.</summary>
static class Pupil
{
    /// <param name="seconds">longest time for the whole lesson</param>
    /// <param name="listens">seconds of an instruction that the pupil hears before acting</param>
    public static IEnumerator Learn(Traveller who, float seconds, float listens)
    {
        string asked = "";
        double heard = 0, begun = who.World.Clock.RealTime;
        int step = 0;
        Ear ear = new SceneObject("Ear").Add<Ear>();
        ear.Listen<LessonStep>(now => (step, asked, heard) = (now.Number, now.Row.specialOp, who.World.Clock.RealTime));
        while (who.Top is not FighterMissionClearWindow)
        {
            double time = who.World.Clock.RealTime;
            if (time > begun + seconds)
                throw new JourneyFailure($"after {seconds} seconds the lesson was at step {step} ({asked})");
            Act(who.Hands, time > heard + listens ? asked : "", time);
            yield return null;
        }
        Act(who.Hands, "", 0);
        ear.Object.Destroy();
        Log.Info($"the lesson took {who.World.Clock.RealTime - begun:0} seconds");
    }

    /// <summary>Direction to the target. The game shows it as an arrow, and then as the target itself.</summary>
    static Vector2 ToTarget()
    {
        const float There = 8f;
        if (FightUnitsInfo.Instance.Player is not { Destroyed: false } plane || FightUnitsInfo.Instance.enemyUnitMangerList is not [var target, ..])
            return Vector2.Zero;
        Vector3 way = Space.Rotate(Space.Inverse(plane.Rotation), target.Object.Position - plane.Position);
        float off = MathF.Atan2(way.X, way.Z) * Space.ToDegrees;
        return MathF.Abs(off) < There ? Vector2.Zero : new Vector2(MathF.Sign(off), 0f);
    }

    static void Act(Hands hands, string asked, double now)
    {
        hands.Choose(asked == "AeroLeft");
        hands.Steer(asked switch
        {
            "JoyStickLeft" or "AeroLeft" => -Vector2.UnitX,
            "JoyStickRight" => Vector2.UnitX,
            "MissileTarget" => ToTarget(),
            _ => Vector2.Zero,
        });
        hands.Hurry(asked == "UpSpeed");
        hands.TakeSpecial(asked == "FlameMissile" ? 1 : 0);
        hands.Fire(asked == "Cannon");
        // presses again and again, because the first press may have been too late
        hands.Launch(asked == "Missile" && now % 1 < 0.5);
    }
}
