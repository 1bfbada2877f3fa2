using System.Diagnostics;
using System.Text.Json;

namespace Saltwing.Server.Tests;

/// <summary>The server as a program of its own, as players run it.</summary>
public sealed class ServerProgram
{
    readonly Process process;

    /// <param name="folder">holds the accounts, and the assets that <see cref="GameContent.Save"/> has put there</param>
    /// <param name="shell">what a shell does before it becomes the server, such as "ulimit -n 1024;"</param>
    /// <param name="errors">where its log goes</param>
    /// <param name="more">options besides</param>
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

    /// <summary>Login, game, login list.</summary>
    public int[] Ports { get; }

    public int LoginPort => Ports[0];

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    /// <summary>Closes its input, as when the game that started it is gone.</summary>
    public int End()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        return process.ExitCode;
    }
}
