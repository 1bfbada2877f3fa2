using System.Diagnostics;

namespace Saltwing.Measurements;

/// <summary>From the start of the program to a main menu that can be pressed: a new player who presses at once.</summary>
public sealed class StartTime : Measurement
{
    const string Menu = "menu";

    const string Journey = $"""
        wait shown startButton 60
        press startButton
        wait window CommonRenameView 60
        press okBtn
        wait window MainMenuView 60
        log {Menu}
        """;

    public override string Name => "start to menu";
    public override string Unit => "s";
    public override double Limit => 5;
    public override int Runs => 3;

    public override double Run()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, Journey);
        var watch = Stopwatch.StartNew();
        using var game = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Saltwing.dll"), "--journey", file, "--window"])
        {
            RedirectStandardOutput = true,
        })!;
        double? seconds = null;
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line == Menu)
                seconds = watch.Elapsed.TotalSeconds;
        }
        game.WaitForExit();
        File.Delete(file);
        return seconds ?? throw new InvalidOperationException($"the game ended with {game.ExitCode} before its menu was there");
    }
}
