using System.Diagnostics;

namespace Saltwing.Measurements;

/// <summary>The real game, played by a journey (a scripted test run) as a new player.</summary>
static class WatchedGame
{
    public const string ToMenu = """
        wait shown startButton 60
        press startButton
        wait window CommonRenameView 60
        press okBtn
        wait window MainMenuView 60

        """;

    /// <summary>Leads to the choice of the first battle, and waits until everything that the menu prepares is ready.</summary>
    public const string ToStage = ToMenu + """
        press btnFight
        wait window MainMenuBattleView 10
        press btnCampain
        wait window SingleModeView 10
        pause 10

        """;

    public const string ToBattle = """
        press btnSingleModesStart
        wait window LoadingWindow 10
        wait window FighterMainWindow 120

        """;

    /// <summary>Line of a journey at which the game is measured.</summary>
    public const string Look = $"log {Sign}\npause 0.1\n";

    const string Sign = "here";

    /// <param name="Seconds">processor time of the main thread since the start; work in the background is not included</param>
    /// <param name="Bytes">memory that the system has given to the game</param>
    public readonly record struct Seen(double Seconds, long Bytes);

    public static List<Seen> Play(string journey)
    {
        var seen = new List<Seen>();
        Play(journey, (game, line) =>
        {
            if (line != Sign)
                return;
            game.Refresh();
            seen.Add(new(Cpu.MillisecondsOfMainThread(game) / 1000, game.WorkingSet64));
        }, "--window");
        return seen;
    }

    /// <param name="hear">called at once for each line that the journey prints</param>
    public static void Play(string journey, Action<Process, string> hear, params string[] options)
    {
        string file = Path.GetTempFileName(), program = Path.Combine(Places.Root, "build", "game", "Saltwing.dll");
        File.WriteAllText(file, journey);
        if (!File.Exists(program))
            program = Path.Combine(AppContext.BaseDirectory, "Saltwing.dll");
        using Process game = Process.Start(new ProcessStartInfo("dotnet", [program, "--journey", file, .. options])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        game.ErrorDataReceived += static (_, said) =>
        {
            if (said.Data?.Contains(" Error: ", StringComparison.Ordinal) == true)
                Console.Error.WriteLine(said.Data);
        };
        game.BeginErrorReadLine();
        while (game.StandardOutput.ReadLine() is { } line)
            hear(game, line);
        game.WaitForExit();
        File.Delete(file);
        if (game.ExitCode != 0)
            throw new InvalidOperationException($"the game ended with {game.ExitCode} on the way");
    }
}
