using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Saltwing.Engine;
using Saltwing.Game;

namespace Saltwing;

/// <summary>The player's own server: a program beside the game, on free ports of this machine. When it dies it is
/// started again on the same ports, and the game finds it there; it ends with the game, however the game ends.</summary>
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

    /// <summary>Returns at once: the server starts while the game opens its window.</summary>
    /// <param name="folder">where the accounts live</param>
    /// <param name="restore">begins with the last good copy of the accounts</param>
    /// <param name="more">further options of the server</param>
    public LocalServer(string folder, bool restore = false, params string[] more)
    {
        (this.folder, this.more) = (folder, more);
        Start(restore ? ["--free-ports", "--restore"] : ["--free-ports"]);
    }

    public sealed record Ports(int Http, int Login, int Game);

    /// <summary>Sends a game here as soon as the server listens. Fails with the reason when it cannot start.</summary>
    public async Task Tell(ServerSettings game)
    {
        Ports own = await first.Task.ConfigureAwait(false);
        (game.ListAddress, game.LoginPort) = ($"http://127.0.0.1:{own.Http}", own.Login);
    }

    /// <summary>Starts once more, with the last good copy of the accounts.</summary>
    public Task Restore(ServerSettings game)
    {
        first = new TaskCompletionSource<Ports>(TaskCreationOptions.RunContinuationsAsynchronously);
        Start("--free-ports", "--restore");
        return Tell(game);
    }

    /// <summary>The process that runs now; another one after each fall.</summary>
    public int? ProcessId
    {
        get
        {
            lock (change)
                return process?.Id;
        }
    }

    /// <summary>As if it had crashed: for tests of what comes after.</summary>
    public void Kill()
    {
        lock (change)
            process?.Kill();
    }

    /// <summary>From its next start on players can spend money in a store.</summary>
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

    /// <summary>Sets the server's clock forward.</summary>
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
            // it ends by itself when the game lets go of its input
            last.StandardInput.Close();
            if (!last.WaitForExit(TimeSpan.FromSeconds(SecondsToEnd)))
                last.Kill();
        }
        catch (InvalidOperationException)
        {
            // gone already
        }
        last.Dispose();
    }

    void Start(params string[] ports)
    {
        lock (change)
        {
            if (ended)
                return;
            // a shipped game has the runtime in its own folders, and no "dotnet" anywhere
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

    /// <summary>Its one line names the ports, or the copy with which damaged accounts can be saved.</summary>
    void Hear(string? line)
    {
        if (line?.StartsWith('{') != true)
            return;
        // the game waits for this line, and a serializer would have to learn what ports are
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

    /// <summary>At once; a server that falls again and again gets longer and longer pauses.</summary>
    async void Restart(Process last, TaskCompletionSource<Ports> answer, Func<string> lastWords)
    {
        if (ended)
            return;
        if (!answer.Task.IsCompletedSuccessfully)
        {
            // what it said last may still be on its way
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

    /// <summary>Beside the game when it was shipped, else where the build has put it: what a debugger starts meets a server that can
    /// be debugged, too.</summary>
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
