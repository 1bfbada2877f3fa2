/*
 * Queues the tests' actions for the one thread that owns the window, and makes each caller wait
 * for its result. An action must not call Run itself: it would wait for a queue that only its own
 * thread empties.
 */
using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Raylib_cs;

namespace Saltwing.Window.Tests;

/// <summary>A hidden window for all tests. It has a thread of its own, because drawing only works on the thread that has opened the window.</summary>
static class WindowThread
{
    public const int Width = 1280, Height = 720;

    /// <summary>
    /// The window opens at the first use, and only once even if several tests start together.
    /// </summary>
    static readonly Lazy<BlockingCollection<Action>> Work = new(Start);

    public static void Run(Action action) => Run(() =>
    {
        action();
        return true;
    });

    public static T Run<T>(Func<T> action)
    {
        var done = new TaskCompletionSource<T>();
        Work.Value.Add(() =>
        {
            try
            {
                done.SetResult(action());
            }
            catch (Exception e)
            {
                // An exception must not escape here, or it would end the window's thread and with
                // it the test process.
                done.SetException(e);
            }
        });
        try
        {
            return done.Task.Result;
        }
        catch (AggregateException e)
        {
            // Unwraps the failure and keeps its stack trace, so a failed assertion is reported as
            // itself.
            ExceptionDispatchInfo.Throw(e.InnerException!);
            throw;
        }
    }

    static BlockingCollection<Action> Start()
    {
        var work = new BlockingCollection<Action>();
        new Thread(() =>
        {
            Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
            Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
            Raylib.InitWindow(Width, Height, "Saltwing tests");
            foreach (Action? action in work.GetConsumingEnumerable())
                action();
        }) { IsBackground = true }.Start();
        return work;
    }
}
