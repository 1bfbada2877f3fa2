using Saltwing.Engine;
using Saltwing.Window;

namespace Saltwing;

/// <summary>
/// Writes the log of the game and its server to the player's folder, so that a player can send it with a report of a fault. The latest part is in log.txt, the
/// part before in log-before.txt; both are limited in size.
/// </summary>
sealed class LogFile : IDisposable
{
    const string Name = "log.txt", Before = "log-before.txt";
    const int Longest = 250_000;

    readonly Action<LogLevel, string> console = Log.Sink;
    readonly Lock writing = new();
    readonly string folder;
    StreamWriter? file;

    public LogFile(string folder)
    {
        this.folder = folder;
        Turn();
        Log.Sink = Write;
        Log.Info($"Saltwing on {Environment.OSVersion}, {Environment.ProcessorCount} cores");
        AppDomain.CurrentDomain.UnhandledException += Break;
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= Break;
        Log.Sink = console;
        lock (writing)
        {
            file?.Dispose();
            file = null;
        }
    }

    void Write(LogLevel level, string text)
    {
        console(level, text);
        lock (writing)
        {
            if (file is null)
                return;
            try
            {
                file.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {level}: {text}");
                if (file.BaseStream.Length > Longest)
                    Turn();
            }
            catch (IOException)
            {
                // a full disk must not end the game
                file = null;
            }
        }
    }

    /// <summary>Begins a new file. If it cannot be written, the log only goes to the console.</summary>
    void Turn()
    {
        file?.Dispose();
        file = null;
        string now = Path.Combine(folder, Name);
        try
        {
            if (File.Exists(now))
                File.Move(now, Path.Combine(folder, Before), overwrite: true);
            file = new StreamWriter(new FileStream(now, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            console(LogLevel.Warning, $"there is no log file: {error.Message}");
        }
    }

    void Break(object sender, UnhandledExceptionEventArgs end)
    {
        Log.Error($"the game has crashed: {end.ExceptionObject}");
        // the file with the texts may have caused the crash, so the message is in both languages
        LastWords.Say($"Saltwing has crashed: {(end.ExceptionObject as Exception)?.Message}\n"
            + $"The details are in {Path.Combine(folder, Name)}\n\n游戏崩溃了，详情见上面的文件。");
    }
}
