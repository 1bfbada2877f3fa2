namespace Saltwing.Server;

/// <summary>The server's own words go to the error output, where the game that started it can show them. Never a secret.</summary>
public static class Log
{
    public static void Line(string text) => Console.Error.WriteLine($"{DateTime.Now:HH:mm:ss} {text}");
}
