/*
 * Holds short scores as text, and plays them by parsing with Score and handing the result to Band.
 * Most are constants; Streak puts its text together from the number of kills. None of them defines
 * chords or harmony, so rows may use only melodies and drum strokes: a digit would fail for want
 * of a chord, and `hold` would give no notes. Several phrases share the tempo line in Quick, which
 * has to come first in the text they form.
 */
namespace Saltwing.Sounds;

/// <summary>Short musical phrases, built on the rising fifth with which the theme begins.</summary>
static class Stings
{
    /// <summary>
    /// The blank line at the end matters: it gives the text its final line break. Without it the
    /// first `track` would join the tempo line as `4track`, and parsing the number of bars would
    /// fail. The phrases start in bar 1 and are over early, which leaves the rest of the four bars
    /// for notes to ring out.
    /// </summary>
    const string Quick = """
        tempo 146 bars 4

        """;

    /// <summary>
    /// Rows of one track may name the same bar; each starts there again, so the three string rows
    /// sound together as the chord F4, A4, F5. The rest `-:1` delays them by one beat, to the
    /// moment when the horns reach C5.
    /// </summary>
    public const string WaveCleared = Quick + """
        track horns Horns level=-21 room=-9 low=130
          1      .85     F4:.5 A4:.5 C5:2.5
        track strings Strings level=-27 room=-8 low=220
          1      .7      -:1 F4:2.5
          1      .7      -:1 A4:2.5
          1      .7      -:1 F5:2.5
        track kick Kick level=-24 room=-20
          1      .8      x...X...........
        track crash Crash level=-33 room=-10
          1      .6      -:1 C4:3
        """;

    /// <summary>Something is about to happen: low horns and tense strings.</summary>
    public const string MissionCue = Quick + """
        track low Horns level=-23 room=-9 low=60
          1      .9      D3:.5 D3:.5 Eb3:3
        track bows Bows level=-27 room=-10 low=180 loose=4
          1      .5>.9   -:1 D4:.25 D4:.25 D4:.25 D4:.25 Eb4:.25 Eb4:.25 Eb4:.25 Eb4:.25
        track taiko Taiko level=-23 room=-9
          1      .95     X.x.X...........
        track boom Boom level=-27 room=-10 high=1500
          1      .9      -:1 C4:4
        """;

    /// <summary>The battle is won.</summary>
    public const string Victory = """
        tempo 112 bars 5

        track horns Horns level=-20 room=-8 low=120
          1      .9      D4:.75 A4:.75 Bb4:.5 C5:1 E5:1 | F5:4
        track second Horns level=-25 room=-8 low=120
          1      .8      -:1.5 F4:.5 G4:1 C5:1 | A4:4
        track strings Strings level=-25 room=-7 low=220
          1      .7      -:2 G5:1 C6:1 | C6:4
          1      .7      -:2 E5:1 G5:1 | A5:4
        track bass Bass level=-24 high=4000
          1      .8      Bb1:2 C2:2 | F2:3.5
        track kick Kick level=-24 room=-20
          1      .9      X.......X...x.x.
          2      1       X...............
        track taiko Taiko level=-25 room=-9
          1      .5>1    x...x...x.x.xxxx
          2      1       X...............
        track crash Crash level=-31 room=-9
          2      .9      C4:4
        track glass Glass level=-33 room=-4 low=400
          2      .6      F5:.25 A5:.25 C6:.25 F6:3
        """;

    /// <summary>A series of kills. Each further one gets a higher phrase and more instruments.</summary>
    public static string Streak(int kills)
    {
        // Zero or fewer kills get the first phrase, and five or more share the last. Each phrase
        // is inserted into a single row, so it must stay on one line and keep its length marks, by
        // which Score recognizes a melody.
        string leap = kills switch
        {
            <= 1 => "D4:.5 A4:2",
            2 => "F4:.5 C5:2",
            3 => "G4:.5 D5:.5 F5:2",
            4 => "A4:.5 E5:.5 G5:2",
            _ => "Bb4:.25 F5:.25 A5:.5 D6:2.5",
        };
        string score = Quick + $"""
            track horns Horns level=-21 room=-9 low=130
              1      .9      {leap}
            track kick Kick level=-23 room=-18
              1      .9      X.x.............

            """;
        // The conditions add up and don't exclude each other: three kills give horns, kick, lead
        // and taiko, and four add the crash. The lead repeats the phrase of the horns an octave
        // higher through shift=12. Each block ends with a blank line, so that the next `track`
        // starts on a line of its own.
        if (kills >= 2) score += $"""
            track lead Lead level=-27 room=-11 low=300 shift=12
              1      .7      {leap}

            """;
        if (kills >= 3) score += """
            track taiko Taiko level=-24 room=-9
              1      .9      X.xxX...........

            """;
        if (kills >= 4) score += """
            track crash Crash level=-31 room=-9
              1      .9      -:1 C4:3

            """;
        return score;
    }

    /// <summary>The last kill of a series or a battle: the phrase reversed, down to a low note.</summary>
    public const string EndKillFall = Quick + """
        track horns Horns level=-20 room=-8 low=90
          1      1       A4:.5 F4:.5 D4:2.5
        track low Horns level=-25 room=-8 low=60
          1      1       -:1 D3:2.5
        track taiko Taiko level=-23 room=-9
          1      1       X.x.X...........
        track boom Boom level=-26 room=-9 high=1500
          1      1       -:1 C4:4
        """;

    /// <summary>
    /// The three short horn notes take 1.5 beats, so strings and crash rest for 1.5 and enter with
    /// the long F5. The last X of the taiko falls on the same sixteenth, the seventh. A change to
    /// the length of the run has to be repeated in all of these rows.
    /// </summary>
    public const string EndKillRise = Quick + """
        track horns Horns level=-20 room=-8 low=120
          1      1       C4:.5 G4:.5 C5:.5 F5:2.5
        track strings Strings level=-25 room=-8 low=220
          1      .8      -:1.5 A5:2.5
          1      .8      -:1.5 C5:2.5
        track taiko Taiko level=-23 room=-9
          1      1       X.x.x.X.........
        track crash Crash level=-31 room=-9
          1      .9      -:1.5 C4:2.5
        """;

    /// <summary>The opening film: rising air and strings under the first pictures.</summary>
    public const string Opening = """
        tempo 88 bars 4

        track rise Riser level=-33 room=-8
          1      .8      C4:4
        track low Horns level=-25 room=-7 low=60
          1      .6      D3:4 | A3:3
        track strings Strings level=-25 room=-6 low=160
          1      .5      D4:4 | E4:3
          1      .5      A4:4 | C5:3
          1      .5      -:2 F5:2 | G5:3
        track boom Boom level=-25 room=-8 high=1200
          2      .9      C4:4
        track theme Piano level=-26 room=-8 echo=-14 low=120
          2      .7      D5:1.5 A5:2
        """;

    /// <summary>
    /// The text is parsed at each call, so a mistake in a score shows up only here, for example as
    /// a FormatException for a bar line in the wrong place.
    /// </summary>
    public static Clip Play(string score) => Band.Play(new Score(score), roomSeconds: 1.9, roomHertz: 5200);
}
