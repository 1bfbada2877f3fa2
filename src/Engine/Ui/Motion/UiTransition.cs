using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A named animation of a component, defined in its layout. It runs in real time.</summary>
public sealed class UiTransition(string name)
{
    readonly List<Track> tracks = [];
    readonly Dictionary<string, float> labels = [];
    Action? done;
    float time, end, length;
    bool back;
    int repeats;

    /// <summary>Changes one value between two points in time. Relative values start from the position in the layout.</summary>
    internal sealed record Track(float Start, float End, Ease Ease, Vector4 From, Vector4 To, Action<Vector4> Set)
    {
        /// <summary>Action at one moment, such as a change of page or a sound.</summary>
        public Action? Event { get; init; }

        public string Label { get; init; } = "";
    }

    public string Name { get; } = name;

    public bool Playing { get; private set; }

    /// <summary>Playback speed, 1 for normal.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>True for an animation that starts whenever the component appears.</summary>
    public bool Automatic { get; internal set; }

    /// <summary>True for an animation that repeats until it is stopped.</summary>
    public bool Loops { get; internal set; }

    public void Play(Action? whenDone = null) => Begin(0f, length, false, 1, whenDone);

    /// <param name="times">number of runs; −1 until the animation is stopped</param>
    public void Play(int times, Action? whenDone = null) => Begin(0f, length, false, times, whenDone);

    public void PlayBack(Action? whenDone = null) => Begin(length, 0f, true, 1, whenDone);

    /// <summary>Plays the part between two labels. Null stands for the start or the end.</summary>
    public void PlayPart(string? from, string? to) => Begin(from is null ? 0f : At(from), to is null ? length : At(to), false, 1, null);

    /// <summary>Sets the final value of the motion with this label, when only the game knows it.</summary>
    public void SetValue(string label, float x, float y = 0f)
    {
        int track = tracks.FindIndex(track => track.Label == label);
        tracks[track] = tracks[track] with { To = new Vector4(x, y, 0f, 0f) };
    }

    /// <summary>Stops the animation, either as it is or at its end. The callback is not called.</summary>
    public void Stop(bool toEnd = false)
    {
        if (!Playing)
            return;
        Playing = false;
        done = null;
        if (toEnd)
            Show(end);
    }

    internal void Add(Track track)
    {
        tracks.Add(track);
        length = MathF.Max(length, track.End);
    }

    internal void AddLabel(string label, float at)
    {
        labels[label] = at;
        length = MathF.Max(length, at);
    }

    internal void Step(float seconds)
    {
        if (!Playing)
            return;
        float before = time;
        float step = seconds * Speed;
        time = back ? MathF.Max(end, time - step) : MathF.Min(end, time + step);
        Show(time);
        Happen(before, time);
        if (time != end)
            return;
        if (Loops || repeats < 0 || --repeats > 0)
        {
            time = back ? length : 0f;
            return;
        }
        Playing = false;
        Action? call = done;
        done = null;
        call?.Invoke();
    }

    float At(string label) => labels.TryGetValue(label, out float at) ? at
        : throw new ArgumentException($"transition {Name} has no label {label}; it has {string.Join(", ", labels.Keys)}");

    void Begin(float from, float to, bool backwards, int times, Action? whenDone)
    {
        (time, end, back, repeats, done) = (from, to, backwards, times, whenDone);
        Playing = true;
        UiObject.Root.Playing.Add(this);
        Show(time);
        if (!back)
            Happen(time - 1f, time);
    }

    void Show(float at)
    {
        foreach (Track track in tracks)
        {
            if (track.Event is not null || at < track.Start && !IsFirst(track))
                continue;
            float share = track.End <= track.Start ? (at >= track.End ? 1 : 0)
                : Smooth.Clamp01((at - track.Start) / (track.End - track.Start));
            track.Set(Vector4.Lerp(track.From, track.To, track.Ease.At(share)));
        }
    }

    /// <summary>Whether a track is the first one for its value. Only the first track sets the value before its start time.</summary>
    bool IsFirst(Track track)
    {
        foreach (Track other in tracks)
        {
            if (other.Set == track.Set)
                return other == track;
        }
        return false;
    }

    void Happen(float from, float to)
    {
        if (back)
            return;
        foreach (Track track in tracks)
        {
            if (track.Event is not null && track.Start > from && track.Start <= to)
                track.Event();
        }
    }
}
