using System.Collections;
using Saltwing.Engine;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>Plays a journey step by step while the game runs. <see cref="Result"/> is 0 when all its commands have worked.</summary>
sealed class JourneyPlayer(Journey journey, Traveller traveller)
{
    /// <summary>Length of a frame in seconds, when there is no window.</summary>
    const float Frame = 1f / 50f;

    readonly Steps running = new();
    readonly KeyRepeat keyboard = new();
    int next;

    public int? Result { get; private set; }

    public bool MovesRealMouse => journey.MovesRealMouse;

    /// <summary>Begins with a new game. Most journeys skip the flight lesson, which would take longer than the journey itself.</summary>
    public void Enter(World world, Action<string, bool>? picture)
    {
        traveller.Enter(world, picture);
        if (!journey.IsOfNewcomer)
            world.Settings.Set(Settings.TutorialDone.Key, 1);
    }

    /// <summary>Runs the game without a window, as fast as possible. While the game waits for another program, it runs in real time.</summary>
    public int RunAlone()
    {
        World world = traveller.World;
        while (Result is null && !world.QuitRequested)
        {
            double begin = world.Clock.Wall;
            world.Step(Frame);
            Step();
            double left = Frame - (world.Clock.Wall - begin);
            if (world.Clock.Awaited > 0 && left > 0)
                Thread.Sleep(TimeSpan.FromSeconds(left));
        }
        return Result ?? 1;
    }

    /// <summary>Runs the journey's next steps. Called after each frame.</summary>
    public void Step()
    {
        if (Result is not null)
            return;
        try
        {
            while (!running.Advance())
            {
                if (next == journey.Lines.Count)
                {
                    Result = 0;
                    return;
                }
                Journey.Line line = journey.Lines[next++];
                running.Begin(Commands.Begin(traveller, line.Words));
            }
            keyboard.Step(traveller.World);
        }
        catch (JourneyFailure failure)
        {
            Journey.Line line = journey.Lines[next - 1];
            Console.Error.WriteLine($"{journey.Name}, line {line.Number} ({line.Text}): {failure.Message}. Open windows: {traveller.OpenWindows}.");
            traveller.Picture($"{journey.Name}-failed");
            Result = 1;
        }
    }
}

/// <summary>The command that is running, with the commands that it waits for.</summary>
sealed class Steps
{
    readonly Stack<IEnumerator> running = [];

    public void Begin(IEnumerator step) => running.Push(step);

    /// <summary>Runs one frame of the innermost command. False when all are done.</summary>
    public bool Advance()
    {
        while (running.TryPeek(out IEnumerator? step))
        {
            if (!step.MoveNext())
                running.Pop();
            else if (step.Current is IEnumerator first)
                running.Push(first);
            else
                return true;
        }
        return false;
    }
}
