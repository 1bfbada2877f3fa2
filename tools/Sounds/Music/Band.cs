/*
 * Turns a score into a finished stereo clip. Play renders each track on a stage of its own, lowers
 * it under the kick drum and measures it, then adds it to the dry sum and to the inputs of the
 * room and the echo. The echo is computed first, because part of it also goes into the room.
 * Finish filters the sum and clips it softly. The random numbers are seeded from the score, so the
 * same score gives the same music.
 */
namespace Saltwing.Sounds;

/// <summary>Plays a score: sets the loudness of each track, adds a common room and echo, and mixes everything.</summary>
static class Band
{
    const int Rate = Audio.MusicRate;
    const double RoomMemory = 4, EchoMemory = 5, FilterMemory = 0.2;
    const double EchoSixteenths = 3, EchoKeeps = 0.42, EchoHertz = 3200;
    const double LowestHertz = 30;
    const double DuckSeconds = 0.11;
    const double Glue = 1.15; // how far peaks reach into the soft clipping
    /// <summary>
    /// A factor of about 0.00003, so a track that does not name a room or echo level sends
    /// practically nothing there.
    /// </summary>
    const double Off = -90;

    public static Clip Play(Score score, double roomSeconds, double roomHertz)
    {
        // Rounded to whole samples, so that the grid does not drift against the length. Tempo 146
        // at a rate of 48000 would give 4932 samples.
        int sixteenth = (int)Math.Round(Rate * 60 / score.Tempo / 4);
        int length = (int)(sixteenth * score.Length);
        var sum = new Stage(length);
        var toRoom = new Stage(length);
        var toEcho = new Stage(length);
        float[] duck = Ducking(score, sixteenth, length);

        // The tracks are played in parallel but mixed in their order, so that the result is always the same.
        ParallelQuery<(Track track, Stage stage, double)> played = score.Tracks.AsParallel().AsOrdered().Select(track =>
        {
            Stage stage = PlayTrack(track, sixteenth, length);
            Duck(stage, duck, track.Setting("duck"));
            // Measured after filtering and ducking, so that the level set in the score is the
            // loudness the track really has in the mix.
            return (track, stage, Loudness.Whole(stage.ToClip()));
        });
        foreach (var (track, stage, loudness) in played)
        {
            // A track measured at -18 with level -24 is lowered by 6 decibels, to about half. The
            // force of its notes therefore shapes the track within itself, not its place in the
            // mix.
            double gain = Audio.Gain(track.Setting("level") - loudness);
            sum.Add(stage, gain);
            toRoom.Add(stage, gain * Audio.Gain(track.Setting("room", Off)));
            toEcho.Add(stage, gain * Audio.Gain(track.Setting("echo", Off)));
        }

        Stage echo = Echo(toEcho, (int)(sixteenth * EchoSixteenths));
        sum.Add(echo, 1);
        toRoom.Add(echo, 0.3);
        var leftRoom = new Room(roomSeconds, roomHertz, 1.15, Rate);
        var rightRoom = new Room(roomSeconds, roomHertz, 1.27, Rate);
        sum.Add(toRoom.Through(RoomMemory, (left, right) =>
        {
            var (a, b) = leftRoom.Step(left);
            var (c, d) = rightRoom.Step(right);
            // Each side gets its own room, plus half of the second output of the other one, which
            // spreads the sound across both sides.
            return (a + d * 0.5, c + b * 0.5);
        }), 1);
        return Finish(sum).ToClip();
    }

    static Stage PlayTrack(Track track, int sixteenth, int length)
    {
        var stage = new Stage(length);
        Action<Played, Stage> voice = Voices.All[track.Voice];
        // Seeded by the name: "bows" gives 4 * 31 + 98 = 222. Renaming a track changes its small
        // irregularities, and an empty name throws.
        var chance = new Chance(track.Name.Length * 31 + track.Name[0]);
        double pan = track.Setting("pan"), loose = track.Setting("loose") * Rate / 1000;
        foreach (Note? note in track.Notes)
        {
            // The random numbers are drawn in a fixed order for each note. One more draw would
            // change all later notes of the track.
            int start = (int)(note.At * sixteenth + chance.Next() * loose);
            voice(new Played(start, note.Sixteenths * sixteenth / Rate, 440 * Math.Pow(2, (note.Key - 69) / 12),
                Math.Clamp(note.Force * (1 + 0.08 * chance.Signed()), 0, 1), pan, (int)(chance.Next() * 1e6)), stage);
        }
        return Trim(stage, track.Setting("low", 40), track.Setting("high", 15000));
    }

    /// <summary>
    /// Filters the stage in place and returns the same one.
    /// </summary>
    static Stage Trim(Stage stage, double lowHertz, double highHertz)
    {
        stage.Pass(Cut.High, lowHertz, FilterMemory);
        stage.Pass(Cut.Low, highHertz, FilterMemory);
        return stage;
    }

    /// <summary>How much the other tracks are lowered at each moment: 1 at the kick drum, then quickly less.</summary>
    static float[] Ducking(Score score, int sixteenth, int length)
    {
        var wanted = new float[length];
        // After five spans the curve has fallen to 0.7 percent, so ending it there leaves no
        // audible step.
        int reach = (int)(DuckSeconds * 5 * Rate);
        foreach (Track? track in score.Tracks.Where(track => track.Name == "kick"))
        foreach (Note? note in track.Notes)
            for (int i = 0; i < reach; i++)
            {
                // Wraps around, so a kick near the end also lowers the beginning when the music
                // repeats.
                int place = ((int)(note.At * sixteenth) + i) % length;
                double rise = Math.Min(1, i / (0.004 * Rate));
                // The larger value wins instead of the sum, so kicks close together never lower a
                // track by more than its depth. The short rise avoids a click.
                wanted[place] = Math.Max(wanted[place], (float)(note.Force * rise * Math.Exp(-i / (DuckSeconds * Rate))));
            }
        return wanted;
    }

    static void Duck(Stage stage, float[] wanted, double depth)
    {
        if (depth == 0) return;
        for (int i = 0; i < stage.Length; i++)
        {
            float gain = (float)(1 - depth * wanted[i]);
            stage.Left[i] *= gain;
            stage.Right[i] *= gain;
        }
    }

    /// <summary>An echo that alternates between the sides and gets duller.</summary>
    static Stage Echo(Stage source, int delay)
    {
        var left = new float[delay];
        var right = new float[delay];
        double dullLeft = 0, dullRight = 0, share = 1 - Math.Exp(-2 * Math.PI * EchoHertz / Rate);
        int place = 0;
        return source.Through(EchoMemory, (inLeft, inRight) =>
        {
            dullLeft += (left[place] - dullLeft) * share;
            dullRight += (right[place] - dullRight) * share;
            // The input enters on the left only. It is heard there after one delay, on the right
            // after two, and on the left again after three, at 0.42 of its level. Both buffers are
            // read before they are overwritten, so what is read is exactly one delay old.
            left[place] = (float)((inLeft + inRight) * 0.5 + dullRight * EchoKeeps);
            right[place] = (float)(dullLeft);
            if (++place == delay) place = 0;
            return (dullLeft, dullRight);
        });
    }

    static Stage Finish(Stage sum)
    {
        Stage clean = Trim(sum, LowestHertz, 15500);
        double peak = Enumerable.Range(0, clean.Length).Max(i => Math.Max(Math.Abs(clean.Left[i]), Math.Abs(clean.Right[i])));
        // The highest peak is raised or lowered to 1.15, which Tanh turns into about 0.82. Quiet
        // passages stay almost undistorted. The mix must not be silent, as its peak is the
        // divisor.
        double push = Glue / peak;
        return clean.Through(0, (left, right) => (Math.Tanh(left * push), Math.Tanh(right * push)));
    }
}
