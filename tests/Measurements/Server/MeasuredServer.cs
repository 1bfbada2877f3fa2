/*
 * Starts the server as a child process with a temporary folder and reads its login port from the
 * first line it prints. Measurements then connect to LoginPort and read memory or processor time
 * from the process. Dispose must run at the end, since it stops the server and removes the folder.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Saltwing.Measurements;

/// <summary>The server as a separate program, with accounts that are deleted at its end.</summary>
internal sealed class MeasuredServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("saltwing-load-").FullName;
    readonly Process process;

    public MeasuredServer()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Saltwing.Server.dll");
        process = Process.Start(new ProcessStartInfo("dotnet", [program, "--free-ports", "--folder", folder])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // without the thousands of lines about players who come and go, and without the server's key
        process.ErrorDataReceived += static (_, said) =>
        {
            if (said.Data is { } line && !line.EndsWith(" here", StringComparison.Ordinal) && !line.Contains(" by the key ", StringComparison.Ordinal))
                Console.Error.WriteLine(line);
        };
        // Reading in the background keeps the error pipe from filling up, which would block the
        // server.
        process.BeginErrorReadLine();
        string ports = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server did not start");
        LoginPort = JsonDocument.Parse(ports).RootElement.GetProperty("login").GetInt32();
    }

    public int LoginPort { get; }

    public double Megabytes
    {
        get
        {
            // Process keeps the values it has read, so without Refresh an old size could come
            // back.
            process.Refresh();
            return process.WorkingSet64 / 1e6;
        }
    }

    public double ProcessorMilliseconds => Cpu.MillisecondsOf(process);

    public void Dispose()
    {
        // The end of its input tells the server to stop. The folder is deleted after the exit,
        // when the server no longer uses it.
        process.StandardInput.Close();
        process.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }
}
