using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>One sound in the mix. It begins when its recording has been read.</summary>
sealed class MixerTrack(Playing sound, Task<Recording?> reading)
{
    /// <summary>Time of a volume change, because a sudden one would be heard as a click. A sound that is cut off fades out in the same time.</summary>
    const float GlideSeconds = 0.02f;

    double place;
    float left, right, dullLeft, dullRight;
    bool begun;

    /// <summary>The game's object for the sound. Null after the sound has ended, because the game reuses the object.</summary>
    public Playing? Sound { get; set; } = sound;

    public Hearing Heard { get; set; }

    public double Pitch { get; set; } = 1;

    public bool Loop { get; set; }

    public bool Paused { get; set; }

    /// <summary>True when the sound fades out and then ends.</summary>
    public bool CutOff { get; set; }

    /// <summary>True when the sound was in the game's list at the last update.</summary>
    public bool Seen { get; set; }

    public bool Over { get; private set; }

    public void MixInto(Span<float> stereo, int rate)
    {
        bool read = reading.IsCompleted;
        if (!read || !reading.IsCompletedSuccessfully || reading.Result is not { Length: > 0 } recording)
        {
            // a recording that cannot be read has no sound
            Over |= CutOff || read;
            return;
        }
        bool silent = CutOff || Paused;
        float toLeft = silent ? 0f : Heard.Left, toRight = silent ? 0f : Heard.Right;
        if (!begun)
            (left, right, begun) = (toLeft, toRight, true);
        if (left + right + toLeft + toRight < 0.0001f)
        {
            // a silent sound continues, so that it is at the right place when it is heard again
            Over |= CutOff;
            if (!Paused)
                Advance(Pitch * recording.Rate / rate * (stereo.Length / 2), recording.Length);
            return;
        }
        float glide = 1f / (GlideSeconds * rate);
        // coefficient of the low-pass filter, 0 to 1
        float bright = Heard.Brightest >= Hearing.Everything
            ? 1f
            : 1f - MathF.Exp(-2f * MathF.PI * Heard.Brightest / rate);
        double step = Pitch * recording.Rate / rate;
        short[] samples = recording.Samples;
        bool two = recording.Channels == 2;
        int last = recording.Length - 1;
        for (int i = 0; i < stereo.Length && !Over; i += 2)
        {
            int at = (int)place, next = at < last ? at + 1 : Loop ? 0 : last;
            float share = (float)(place - at);
            float a, b;
            if (two)
            {
                a = samples[at * 2] + (samples[next * 2] - samples[at * 2]) * share;
                b = samples[at * 2 + 1] + (samples[next * 2 + 1] - samples[at * 2 + 1]) * share;
            }
            else
            {
                a = b = samples[at] + (samples[next] - samples[at]) * share;
            }
            dullLeft += (a - dullLeft) * bright;
            dullRight += (b - dullRight) * bright;
            left = Glide(left, toLeft, glide);
            right = Glide(right, toRight, glide);
            stereo[i] += dullLeft * left * (1f / 32768f);
            stereo[i + 1] += dullRight * right * (1f / 32768f);
            if (silent && left + right == 0f)
            {
                Over |= CutOff;
                break;
            }
            Advance(step, recording.Length);
        }
    }

    static float Glide(float from, float to, float most) =>
        from < to ? MathF.Min(to, from + most) : MathF.Max(to, from - most);

    void Advance(double samples, int length)
    {
        place += samples;
        if (place < length)
            return;
        if (Loop)
            place %= length;
        else
            (place, Over) = (length - 1, true);
    }
}
