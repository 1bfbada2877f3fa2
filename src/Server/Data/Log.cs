using System.Collections.Concurrent;

namespace Saltwing.Server;

/// <summary>
/// The server's own words go to the error output, where the game that started it can show them. Never a secret. The server does not wait for
/// them: with a full disk, a closed terminal or a reader that sleeps, lines are lost and nothing else.
/// </summary>
public static class Log
{
    const int MostWaiting = 1000;

    static readonly BlockingCollection<string> lines = new(MostWaiting);

    static Log() => new Thread(() =>
    {
        foreach (string line in lines.GetConsumingEnumerable())
            Say(line);
    }) { IsBackground = true, Name = "log" }.Start();

    public static void Line(string text) => lines.TryAdd($"{DateTime.Now:HH:mm:ss} {text}");

    /// <summary>At once, for the last words of a program.</summary>
    public static void Say(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException or UnauthorizedAccessException)
        {
            // There is nowhere left to say it.
        }
    }
}
