using System.Collections;
using System.Globalization;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>
/// Flies missions in a journey. The decisions come from the same <see cref="Pilot"/> that rehearses missions, and are passed to the game as input of a gamepad.
/// </summary>
static class Flight
{
    const float LongestMission = 1500f;

    /// <summary>Flies until a wave begins, until a film in the middle of the mission, or until the mission's end.</summary>
    public static IEnumerator FlyTo(Traveller who, string where)
    {
        string wave = "";
        Ear ear = new SceneObject("Ear").Add<Ear>();
        ear.Listen<WaveBegan>(begun => wave = begun.Wave.ToString(CultureInfo.InvariantCulture));
        ear.Listen<SurvivalWaveBegan>(begun => wave = begun.Wave.ToString(CultureInfo.InvariantCulture));
        ear.Listen<MissionEnded>(_ => wave = "end");
        IEnumerator flight = Fly(who, LongestMission, Skill.Able.Name);
        while (where == "film" ? FightMgr.Inst is not { isInMovie: true } : wave != where)
        {
            if (!flight.MoveNext())
                throw new JourneyFailure($"the mission never came to {where}");
            yield return flight.Current;
        }
        ear.Object.Destroy();
        LetGo(who.World.Input);
    }

    static void LetGo(Input input) => Push(input, default, default);

    public static IEnumerator Fly(Traveller who, float seconds, string skill)
    {
        Skill level = Array.Find(Skill.All, one => one.Name == skill)
            ?? throw new JourneyFailure($"nobody flies {skill}; there are: {string.Join(", ", Skill.All.Select(static one => one.Name))}");
        var pilot = new Pilot(level) { Began = who.World.Clock.Time };
        PilotOrders before = default;
        return Fight(who, seconds, () => LetGo(who.World.Input), () =>
        {
            if (!FightUnitsInfo.Exist || !FightUnitsInfo.Instance.Player.Exists()
                || FightUnitsInfo.Instance.Player.Get<MyPlaneBehaviour>() is not { playerControl: not null } plane)
                return;
            PilotOrders now = pilot.Decide(plane, before);
            Push(who.World.Input, before, now);
            before = now;
        });
    }

    /// <summary>
    /// Calls <paramref name="act"/> in each frame until the battle has a result. After the loss of a plane the player continues with another one.
    /// </summary>
    public static IEnumerator Fight(Traveller who, float seconds, Action letGo, Action act)
    {
        double end = who.World.Clock.RealTime + seconds;
        while (who.World.Clock.RealTime < end && who.Top is not (FighterMissionClearWindow or FighterMissionFailWindow))
        {
            if (who.Top is FighterReviveWindow)
            {
                letGo();
                yield return who.Touch("reviveButton");
            }
            else
            {
                act();
            }
            yield return null;
        }
        letGo();
        yield return null;
    }

    static void Push(Input input, in PilotOrders before, in PilotOrders now)
    {
        input.Set(PadAxis.LeftX, now.Stick.X);
        // the y axis of a gamepad's stick points up
        input.Set(PadAxis.LeftY, -now.Stick.Y);
        input.Set(PadButton.RightTrigger, now.Cannon);
        input.Set(PadButton.LeftTrigger, now.Missiles != before.Missiles);
        input.Set(PadButton.South, now.Weapons != before.Weapons);
        input.Set(PadButton.Down, now.Drops != before.Drops);
        input.Set(PadButton.LeftShoulder, now.Speed == SpeedCtrlType.down);
        input.Set(PadButton.RightShoulder, now.Speed == SpeedCtrlType.up);
    }
}
