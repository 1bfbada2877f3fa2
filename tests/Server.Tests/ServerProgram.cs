using System.Diagnostics;
using System.Text.Json;

namespace Saltwing.Server.Tests;

/// <summary>The server as a separate program, as players run it.</summary>
public sealed class ServerProgram
{
    readonly Process process;

    /// <param name="folder">folder of the accounts, with the assets that <see cref="GameContent.Save"/> has written there</param>
    /// <param name="shell">commands that a shell runs before the server, such as "ulimit -n 1024;"</param>
    /// <param name="errors">file for the server's log</param>
    /// <param name="more">additional options</param>
    public ServerProgram(string folder, string shell = "", string errors = "/dev/stderr", params string[] more)
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Saltwing.Server.dll");
        string[] words = [program, "--free-ports", "--folder", folder, "--assets", folder, "--in-haste", "--gift", "WELCOME=2,50", .. more];
        process = Process.Start(new ProcessStartInfo(shell.Length == 0 ? "dotnet" : "bash",
            shell.Length == 0 ? words : ["-c", $"{shell} exec dotnet \"$@\" 2>{errors}", "server", .. words])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        string ports = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server did not start");
        JsonElement numbers = JsonDocument.Parse(ports).RootElement;
        Ports = [.. new[] { "login", "game", "http" }.Select(name => numbers.GetProperty(name).GetInt32())];
    }

    /// <summary>Ports of the login, the game and the login list.</summary>
    public int[] Ports { get; }

    public int LoginPort => Ports[0];

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    /// <summary>Closes the server's input, as when the game that started it has ended.</summary>
    public int End()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        return process.ExitCode;
    }
}
