using System.Collections.Concurrent;

namespace Saltwing.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The log of the program: standard error, or wherever <see cref="Sink"/> leads.</summary>
public static class Log
{
    static readonly ConcurrentDictionary<string, bool> told = new();

    [ThreadStatic] static Action<LogLevel, string>? capture;

    public static Action<LogLevel, string> Sink { get; set; } =
        static (level, text) => Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {level}: {text}");

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Logs an error only once per text, for errors that would otherwise fill the log.</summary>
    public static void ErrorOnce(string text)
    {
        if (told.TryAdd(text, true))
            Error(text);
    }

    /// <summary>Redirects the log of this thread until the result is disposed.</summary>
    public static IDisposable Capture(Action<LogLevel, string> sink)
    {
        Action<LogLevel, string>? before = capture;
        capture = sink;
        return new Restore(() => capture = before);
    }

    static void Write(LogLevel level, string text) => (capture ?? Sink)(level, text);

    sealed class Restore(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}
