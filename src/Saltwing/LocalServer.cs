using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Saltwing.Engine;
using Saltwing.Game;

namespace Saltwing;

/// <summary>
/// The player's own server: a program beside the game, on free ports of this machine. If it crashes it is started again on the same ports, so that the game can
/// reconnect. It ends with the game, even after a crash of the game.
/// </summary>
sealed class LocalServer : IDisposable
{
#if DEBUG
    const string Configuration = "Debug";
#else
    const string Configuration = "Release";
#endif
    const string Program = "Saltwing.Server.dll";
    const int LongestPause = 30, SecondsToEnd = 5, SecondsOfHealth = 60;

    readonly string folder;
    readonly Lock change = new();
    TaskCompletionSource<Ports> first = new(TaskCreationOptions.RunContinuationsAsynchronously);
    Process? process;
    long begun;
    string[] more;
    int pause, days;
    bool ended;

    /// <summary>Starts the server and returns at once, so that it loads while the game opens its window.</summary>
    /// <param name="folder">folder of the accounts</param>
    /// <param name="restore">begins with the newest intact backup of the accounts</param>
    /// <param name="more">further options of the server</param>
    public LocalServer(string folder, bool restore = false, params string[] more)
    {
        (this.folder, this.more) = (folder, more);
        Start(restore ? ["--free-ports", "--restore"] : ["--free-ports"]);
    }

    public sealed record Ports(int Http, int Login, int Game);

    /// <summary>Gives the game the server's address as soon as the server is ready. Fails with the reason if the server cannot start.</summary>
    public async Task Tell(ServerSettings game)
    {
        Ports own = await first.Task.ConfigureAwait(false);
        (game.ListAddress, game.LoginPort) = ($"http://127.0.0.1:{own.Http}", own.Login);
    }

    /// <summary>Starts the server again with the newest intact backup of the accounts.</summary>
    public Task Restore(ServerSettings game)
    {
        first = new TaskCompletionSource<Ports>(TaskCreationOptions.RunContinuationsAsynchronously);
        Start("--free-ports", "--restore");
        return Tell(game);
    }

    /// <summary>Id of the server's process. It changes when the server is restarted after a crash.</summary>
    public int? ProcessId
    {
        get
        {
            lock (change)
                return process?.Id;
        }
    }

    /// <summary>Kills the server to simulate a crash, for tests.</summary>
    public void Kill()
    {
        lock (change)
            process?.Kill();
    }

    /// <summary>Sets up a store for real money, which is available from the server's next start.</summary>
    public void NameStore(string address, string key)
    {
        string file = Path.Combine(folder, "store.key");
        File.WriteAllText(file, "");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        File.WriteAllText(file, key);
        lock (change)
            more = [.. more, "--store", address, "--store-key", file];
    }

    /// <summary>Sets the server's clock forward by some days.</summary>
    public void Skip(int more)
    {
        lock (change)
        {
            days += more;
            process?.StandardInput.WriteLine($"days {more}");
        }
    }

    public void Dispose()
    {
        Process? last;
        lock (change)
        {
            ended = true;
            last = process;
        }
        if (last is null)
            return;
        try
        {
            // the server ends by itself when its input is closed
            last.StandardInput.Close();
            if (!last.WaitForExit(TimeSpan.FromSeconds(SecondsToEnd)))
                last.Kill();
        }
        catch (InvalidOperationException)
        {
            // the server has ended already
        }
        last.Dispose();
    }

    void Start(params string[] ports)
    {
        lock (change)
        {
            if (ended)
                return;
            // a shipped game has its own runtime, and "dotnet" may not be installed
            string program = Find();
            (string runs, string[] before) = Environment.ProcessPath is { } own && Path.GetFileNameWithoutExtension(own) == "dotnet"
                ? (own, [program])
                : (Path.ChangeExtension(program, OperatingSystem.IsWindows() ? ".exe" : null), (string[])[]);
            var start = new ProcessStartInfo(runs, [.. before, .. ports, "--folder", folder, .. more])
            {
                CreateNoWindow = true,
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            };
            Process next = process = new Process { StartInfo = start, EnableRaisingEvents = true };
            string lastWords = "it said nothing";
            next.OutputDataReceived += (_, line) => Hear(line.Data);
            next.ErrorDataReceived += (_, line) =>
            {
                if (string.IsNullOrWhiteSpace(line.Data))
                    return;
                Log.Info($"server: {line.Data}");
                lastWords = line.Data;
            };
            TaskCompletionSource<Ports> answer = first;
            next.Exited += (_, _) => Restart(next, answer, () => lastWords);
            next.Start();
            begun = Environment.TickCount64;
            if (days > 0)
                next.StandardInput.WriteLine($"days {days}");
            next.BeginOutputReadLine();
            next.BeginErrorReadLine();
        }
    }

    /// <summary>Reads the server's line of JSON. It has the ports or, if the accounts are damaged, the name of a backup that can be restored.</summary>
    void Hear(string? line)
    {
        if (line?.StartsWith('{') != true)
            return;
        // parsed by hand, because the game's start waits for this line and a serializer would need time to set up
        using JsonDocument answer = JsonDocument.Parse(line);
        if (answer.RootElement.TryGetProperty("copy", out JsonElement copy))
        {
            first.TrySetException(new AccountsDamaged(Path.Combine(folder, "saltwing.db"),
                DateTime.TryParseExact(copy.GetString(), "yyyy-MM-dd-HHmm", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime made) ? made : null));
            return;
        }
        first.TrySetResult(new Ports(Port("http"), Port("login"), Port("game")));

        int Port(string name) => answer.RootElement.GetProperty(name).GetInt32();
    }

    /// <summary>Restarts the server at once after a crash. If it crashes repeatedly, the pauses get longer.</summary>
    async void Restart(Process last, TaskCompletionSource<Ports> answer, Func<string> lastWords)
    {
        if (ended)
            return;
        if (!answer.Task.IsCompletedSuccessfully)
        {
            // the last lines of its output may not have been read yet
            await last.WaitForExitAsync().ConfigureAwait(false);
            answer.TrySetException(new IOException($"the server did not start: {lastWords()}"));
            return;
        }
        if (Environment.TickCount64 - begun > SecondsOfHealth * 1000)
            pause = 0;
        Log.Warning($"the server has ended and starts again in {pause} s");
        await Task.Delay(TimeSpan.FromSeconds(pause)).ConfigureAwait(false);
        pause = Math.Min(pause * 2 + 1, LongestPause);
        Ports same = answer.Task.Result;
        Start("--child", "--ports", $"{same.Http},{same.Login},{same.Game}");
    }

    /// <summary>
    /// Finds the server's program: beside a shipped game, or in the build folder. The configuration is that of the game, so that a debug build starts a server
    /// that can be debugged, too.
    /// </summary>
    static string Find()
    {
        string built = Path.Combine("src", "Server", "bin", Configuration, "net10.0");
        for (string? place = AppContext.BaseDirectory; place is not null; place = Path.GetDirectoryName(place))
        {
            foreach (string folder in (string[])["", "server", built])
            {
                string program = Path.Combine(place, folder, Program);
                if (File.Exists(program))
                    return program;
            }
        }
        throw new FilesMissing(Program);
    }
}
