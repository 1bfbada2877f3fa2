using System.Diagnostics;
using System.Globalization;

namespace Saltwing.Sounds;

/// <summary>
/// Records lines with two free speech synthesizers: one with a man's voice, and one with a woman's voice whose melody can be controlled. They are only needed
/// to change spoken lines; `tools/scripts/record` installs them.
/// </summary>
public static class Studio
{
    const string Woman = "/usr/share/festival/voices/us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts.htsvoice";

    public static void Record(SpokenLine line, Speaker speaker, string file)
    {
        string work = Directory.CreateTempSubdirectory("saltwing-voice").FullName;
        string At(string name) => Path.Combine(work, name);
        try
        {
            double throat = speaker.Throat;
            if (speaker.Lender == Lender.Man)
                Run("flite", "-voice", "rms", "--setf", $"duration_stretch={Text(throat / speaker.Pace)}",
                    "--setf", $"f0_shift={Text(Math.Pow(2, speaker.Tone / 12) / throat)}", "-t", line.Words, "-o", At("raw.wav"));
            else
            {
                System.IO.File.WriteAllText(At("say.scm"), $"""
                    (voice_cmu_us_slt_arctic_hts)
                    (set! u (Utterance Text "{line.Words.Replace("\"", "").Replace("\\", "")}"))
                    (utt.synth u)
                    (hts_dump_feats u hts_feats_list "{At("label")}")
                    """);
                Run("festival", "-b", At("say.scm"));
                Run("hts_engine", "-m", Woman, "-ow", At("raw.wav"), "-jf", Text(speaker.Life), "-r", Text(speaker.Pace / throat),
                    "-fm", Text(speaker.Tone - 12 * Math.Log2(throat)), At("label"));
            }
            // A change of speed changes the pitch together with the throat. The pitch was shifted the other way before, to compensate for this.
            Run("sox", "-G", At("raw.wav"), "-b", "16", At("voice.wav"), "speed", Text(throat), "rate", "16000");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            Run("oggenc", "-Q", "-q", "-1", "--serial", "1", "-o", file, At("voice.wav"));
        }
        finally
        {
            Directory.Delete(work, true);
        }
    }

    static string Text(double number) => number.ToString("0.#####", CultureInfo.InvariantCulture);

    static void Run(string program, params string[] arguments)
    {
        using Process running = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true, RedirectStandardOutput = true })!;
        running.OutputDataReceived += static (_, _) => { };
        running.BeginOutputReadLine();
        string errors = running.StandardError.ReadToEnd();
        running.WaitForExit();
        if (running.ExitCode != 0) throw new InvalidOperationException($"{program} ended with {running.ExitCode}: {errors}");
    }
}
