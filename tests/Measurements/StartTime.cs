using System.Diagnostics;

namespace Saltwing.Measurements;

/// <summary>Starts the real game in a window, as a new player would, and looks how long its main thread has worked when
/// something is seen. What it waits for works beside it: the server, the painting of planes.</summary>
public abstract class StartTime : Measurement
{
    const string Sign = "here";

    public override string Unit => "s";
    public override int Runs => 3;

    /// <summary>The journey to what has to be seen.</summary>
    protected abstract string Way { get; }

    public override double Run()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, $"{Way}\nlog {Sign}\npause 1\n");
        string program = Path.Combine(Places.Root, "build", "game", "Saltwing.dll");
        if (!File.Exists(program))
            program = Path.Combine(AppContext.BaseDirectory, "Saltwing.dll");
        using Process game = Process.Start(new ProcessStartInfo("dotnet", [program, "--journey", file, "--window"]) { RedirectStandardOutput = true })!;
        double? seconds = null;
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line == Sign)
                seconds = game.Threads.Cast<ProcessThread>().First(thread => thread.Id == game.Id).TotalProcessorTime.TotalSeconds;
        }
        game.WaitForExit();
        File.Delete(file);
        return seconds ?? throw new InvalidOperationException($"{Name}: the game ended with {game.ExitCode} on the way");
    }
}

public sealed class FirstPicture : StartTime
{
    public override string Name => "start to picture";
    public override double Limit => 1;
    protected override string Way => "";
}

public sealed class FirstMenu : StartTime
{
    public override string Name => "start to menu";
    public override double Limit => 3;

    protected override string Way => """
        wait shown startButton 60
        press startButton
        wait window CommonRenameView 60
        press okBtn
        wait window MainMenuView 60
        """;
}
