/*
 * Starts the server, waits for a reason to end and turns failures into exit codes. The main thread
 * sleeps on one event, which a signal sets, or in child mode the end of the input. A background
 * thread reads typed lines and queues their work on the world's Line. Leaving the try block
 * disposes of the host.
 */
using System.Runtime.InteropServices;
using Saltwing.Server;

if (args.Contains("--help"))
{
    Console.WriteLine(Options.Help);
    return 0;
}

// Declared outside the try block because a catch filter below reads it; if Parse throws, it still
// holds the defaults.
Options options = new();
try
{
    options = Options.Parse(args);
    using var host = new Host(options);
    using var end = new ManualResetEventSlim();
    using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using PosixSignalRegistration terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    void Stop(PosixSignalContext signal)
    {
        // Keeps the signal from killing the process at once, so that the host is disposed of
        // first.
        signal.Cancel = true;
        end.Set();
    }

    Console.WriteLine(options.Child
        ? $$"""{"http":{{host.HttpPort}},"login":{{host.LoginPort}},"game":{{host.GamePort}}}"""
        : Invitation.Of(host, options.Listen));
    new Thread(() =>
    {
        while (Typed() is { } line)
        {
            if (!options.Child && line.Trim() is { Length: > 0 } news)
                host.World.Line.Add(() => host.World.Announce(news));
            else if (options.Child && line.Split(' ') is ["days", var number] && int.TryParse(number, out int days))
                host.World.Line.Add(() => host.World.Skip(TimeSpan.FromDays(days)));
        }
        // The input closes when the game that started this server has ended, even by a crash. The server then has no players left.
        if (options.Child)
            end.Set();
    }) { IsBackground = true }.Start();
    end.Wait();
    return 0;

    // a server that runs in the background may have no input that can be read
    static string? Typed()
    {
        try
        {
            return Console.In.ReadLine();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Counts as the end of the input.
            return null;
        }
    }
}
catch (DamagedDatabase error) when (options.Child)
{
    Console.WriteLine($$"""{"copy":"{{error.Copy}}"}""");
    return 1;
}
catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException or System.Net.Sockets.SocketException or Microsoft.Data.Sqlite.SqliteException)
{
    Log.Say(error.Message);
    // 2 stands for wrong options, 1 for other failures.
    return error is FormatException ? 2 : 1;
}
