/*
 * Starts a session on a repeatable world, checks that the built content is there, loads the texts,
 * and then advances game time only when a test calls Run or Until.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>A game without a window that uses the built content. Each test has one of its own.</summary>
public sealed class GameStage : IDisposable
{
    public GameStage(int seed = 1, string? settings = null)
    {
        Session = new GameSession(new World(new WorldOptions { Repeatable = true, Seed = seed, SettingsFile = settings }));
        if (!World.Assets.Has("ui/Basics.ui"))
            throw new InvalidOperationException("these tests need the built content: dotnet run --project tools/Content");
        I18n.Instance.Init();
    }

    public GameSession Session { get; }

    public World World => Session.World;

    public void Run(float seconds, float frame = 0.05f)
    {
        // The small margin absorbs rounding: 0.5 s at 0.05 s per frame gives ten steps, not
        // eleven.
        for (float t = 0f; t < seconds - 1e-4f; t += frame)
            World.Step(frame);
    }

    public void Until(Func<bool> happened, float longest = 60f, float frame = 0.05f)
    {
        // The condition is checked before the first step, so nothing runs if it is already true.
        for (float t = 0f; !happened(); t += frame)
        {
            Assert.True(t < longest, "it never happened");
            World.Step(frame);
        }
    }

    public static bool Showing<T>() where T : SimpleWindow => UiObject.Root.Children.OfType<T>().Any(static w => w.IsShown);

    public void Dispose() => World.Dispose();
}
