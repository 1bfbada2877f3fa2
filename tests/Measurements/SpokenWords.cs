/*
 * Mixes one in four radio lines as the game's sound would play them, has three processes
 * transcribe the recordings, and scores the transcripts by the number of word edits. Run drives
 * this: Speak writes numbered sound files into a temporary folder, Listen fills the array of
 * transcripts, and Mistakes compares the two texts after Plain has reduced them to bare words. A
 * line's number links the steps, because it is the position in the list of words, the name of the
 * file and the index in the array. The subclass adds other sounds that play along, and has its own
 * limit.
 */
using System.Diagnostics;
using System.Text;
using Saltwing.Content;
using Saltwing.Content.Sounds;
using Saltwing.Engine;
using Saltwing.Sounds;
using Saltwing.Window;

namespace Saltwing.Measurements;

/// <summary>
/// Share of the words spoken over the radio that a listener gets wrong. The listener is a program for speech recognition (pocketsphinx), which knows nothing
/// about the battle and hears the output of the loudspeaker.
/// </summary>
public class SpokenWords : Measurement
{
    /// <summary>Only one line in this many is tested.</summary>
    const int EachLine = 4, Listeners = 3;
    const int Rate = 48_000, EarRate = 16_000, Thinning = Rate / EarRate;
    const float Frame = 1f / 60f, Between = 0.6f, PutOff = 0.2f;
    const string Program = "pocketsphinx_batch", Model = "/usr/share/pocketsphinx/model/en-us/";

    /// <summary>Low-pass filter for the listener's sample rate.</summary>
    static readonly float[] filter = LowPass(96, 0.9f / Thinning);

    public override string Name => "misheard words";
    public override string Unit => "%";
    public override double Limit => 30;
    public override int Runs => 1;

    /// <summary>Other sounds that are audible at the same time: names from the sound table, each with its pitch.</summary>
    protected virtual (string Sound, float Pitch)[] Around => [];

    public override double Run()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-words").FullName;
        try
        {
            List<string> words = Speak(folder);
            string[] heard = new string[words.Count];
            // Each listener writes only the elements of its own turn, so the shared array needs no
            // lock.
            Parallel.For(0, Listeners, i => Listen(folder, i, heard));
            // The mistakes of all lines are divided by all words said, so a long line weighs more
            // than a short one. Added words count too, so the result can exceed 100: one word said
            // and three wrong ones heard give 300.
            return 100.0 * words.Select((said, i) => Mistakes(Plain(said), Plain(heard[i]))).Sum() / words.Sum(static said => Plain(said).Length);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>Writes the sound of each line into a file with its number.</summary>
    List<string> Speak(string folder)
    {
        using var world = new World(new WorldOptions { Repeatable = true });
        var mixer = new Mixer(Rate, clip => Window.Recording.Read(world.Assets.Read(clip.Path)!));
        foreach (var (sound, pitch) in Around)
        {
            SoundSource source = new SceneObject(sound).Add(new SoundSource { Clip = world.Sound.Library.Find(sound), Loop = true, Pitch = pitch });
            source.Play();
        }
        var words = new List<string>();
        foreach (var (name, said) in Lines().Where(static (_, i) => i % EachLine == 0))
        {
            SoundClip clip = world.Sound.Library.Find(name)!;
            // This sound is thrown away. It only lets the world and the sounds around run on
            // between two lines.
            Play(world, mixer, Between);
            world.Sound.Play(clip);
            float[] stereo = Play(world, mixer, clip.Seconds + PutOff);
            // The count is read before the line is added, so 0.raw belongs to the words at index
            // 0.
            File.WriteAllBytes(Path.Combine(folder, $"{words.Count}.raw"), Ear(stereo));
            words.Add(said);
        }
        return words;
    }

    /// <summary>
    /// Returns left and right samples in turn, in whole frames of 800 samples per channel, so the
    /// time is rounded up to a full frame. The world steps after a frame is mixed, so the first
    /// frame has the state at the time of the call.
    /// </summary>
    static float[] Play(World world, Mixer mixer, float seconds)
    {
        var heard = new List<float>();
        float[] frame = new float[(int)(Frame * Rate) * 2];
        for (float time = 0f; time < seconds; time += Frame)
        {
            mixer.Follow(world.Sound);
            mixer.Wait();
            mixer.Follow(world.Sound);
            mixer.Fill(frame);
            heard.AddRange(frame);
            world.Step(Frame);
        }
        return [.. heard];
    }

    static IEnumerable<(string Name, string Words)> Lines()
    {
        string root = Places.Root;
        var run = new StepRun(new ContentFolder(root), new Content.AssetFolder(root), null, "");
        return SpokenLines.Find(run).Select(static found => (found.Line.Sound(Speaker.Find(found.Line.Speaker)!, [], "", 0).Name, found.Line.Words));
    }

    static void Listen(string folder, int turn, string[] heard)
    {
        int[] mine = [.. Enumerable.Range(0, heard.Length).Where(i => i % Listeners == turn)];
        string list = Path.Combine(folder, $"list{turn}"), answer = Path.Combine(folder, $"answer{turn}");
        // The listener builds each path from -cepdir, a number in this list and -cepext. With
        // -adcin it reads plain samples instead of prepared features.
        File.WriteAllLines(list, mine.Select(static i => i.ToString()));
        var start = new ProcessStartInfo(Program) { RedirectStandardError = true, RedirectStandardOutput = true };
        foreach (string word in (string[])["-hmm", Model + "en-us", "-lm", Model + "en-us.lm.bin", "-dict", Model + "cmudict-en-us.dict",
            "-ctl", list, "-cepdir", folder, "-cepext", ".raw", "-adcin", "yes", "-hyp", answer])
            start.ArgumentList.Add(word);
        using Process listener = Process.Start(start)!;
        // Standard output must be emptied while ReadToEnd waits for the error stream. Otherwise a
        // full pipe would stop the listener, and both processes would wait forever.
        listener.OutputDataReceived += static (_, _) => { };
        listener.BeginOutputReadLine();
        string told = listener.StandardError.ReadToEnd();
        listener.WaitForExit();
        if (listener.ExitCode != 0)
            throw new InvalidOperationException(told);
        // each line ends with its file's name and a score
        string[] lines = File.ReadAllLines(answer);
        // The answers are matched by position alone, so they must come in the order of the list.
        for (int i = 0; i < mine.Length; i++)
            heard[mine[i]] = lines[i][..lines[i].LastIndexOf('(')];
    }

    /// <summary>Converts both channels into one with 16 bits.</summary>
    static byte[] Ear(float[] stereo)
    {
        // Only one in three samples is computed: 1,600 values are 800 per channel, which become
        // 266 samples or 532 bytes.
        var bytes = new byte[stereo.Length / 2 / Thinning * 2];
        for (int i = 0; i < bytes.Length / 2; i++)
        {
            float sum = 0f;
            for (int k = 0; k < filter.Length; k++)
            {
                // The filter is centred on the sample. Places before the start or after the end of
                // the sound add nothing, as if there were silence.
                int at = (i * Thinning + k - filter.Length / 2) * 2;
                if (at >= 0 && at < stereo.Length)
                    sum += filter[k] * (stereo[at] + stereo[at + 1]) / 2f;
            }
            BitConverter.TryWriteBytes(bytes.AsSpan(i * 2), (short)(Math.Clamp(sum, -1f, 1f) * short.MaxValue));
        }
        return bytes;
    }

    /// <summary>
    /// Makes a windowed sinc filter. The share is relative to half the sample rate: 0.3 of 24,000
    /// Hz is 7,200 Hz, just below the 8,000 Hz that a rate of 16,000 can hold. Higher tones would
    /// come back as false lower ones after thinning.
    /// </summary>
    static float[] LowPass(int length, float share)
    {
        var taps = new float[length];
        for (int i = 0; i < length; i++)
        {
            // The length must be even. Then x is at least a half away from zero, and the division
            // below is always defined.
            float x = i - (length - 1) / 2f;
            taps[i] = MathF.Sin(MathF.PI * share * x) / (MathF.PI * x) * (0.5f - 0.5f * MathF.Cos(MathF.Tau * (i + 0.5f) / length));
        }
        return taps;
    }

    /// <summary>
    /// Makes case and punctuation irrelevant, but keeps apostrophes: "Bandit, two-o'clock!" becomes
    /// bandit, two and o'clock.
    /// </summary>
    static string[] Plain(string text)
    {
        var plain = new StringBuilder();
        foreach (char c in text.ToLowerInvariant())
            plain.Append(char.IsLetterOrDigit(c) || c == '\'' ? c : ' ');
        return plain.ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    /// <summary>Number of words that are missing, wrong or added.</summary>
    static int Mistakes(string[] said, string[] heard)
    {
        // A single row of the edit distance table is enough. It starts with the cost of hearing k
        // words when none was said. For "break left now" heard as "break left" it goes from 0 1 2
        // over 1 0 1 and 2 1 0 to 3 2 1, and the last number is the result.
        int[] row = [.. Enumerable.Range(0, heard.Length + 1)];
        for (int i = 1; i <= said.Length; i++)
        {
            // Keeps the diagonal neighbour from the previous row, which the assignments below
            // overwrite.
            int before = row[0];
            row[0] = i;
            for (int k = 1; k <= heard.Length; k++)
                (before, row[k]) = (row[k], Math.Min(Math.Min(row[k], row[k - 1]) + 1, before + (said[i - 1] == heard[k - 1] ? 0 : 1)));
        }
        return row[^1];
    }
}

public sealed class SpokenWordsInBattle : SpokenWords
{
    public override string Name => "misheard words under fire";
    public override double Limit => 45;

    protected override (string, float)[] Around =>
        [("music-battle", 1f), ("engine-roar", 1f), ("engine-whine", 1f), ("wind", 1f), ("cannon-loop", 1.6f)];
}
