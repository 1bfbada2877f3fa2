using System.Collections.Concurrent;

namespace Saltwing.Server;

/// <summary>
/// Writes the server's messages to standard error, where the game that started the server can show them. Never log a secret. Logging never blocks the server:
/// when the disk is full, the terminal closed or the reader stalled, lines are dropped.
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

    /// <summary>Writes a line at once instead of through the queue, for messages just before the program ends.</summary>
    public static void Say(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException or UnauthorizedAccessException)
        {
            // Standard error cannot be written: the message is lost.
        }
    }
}
