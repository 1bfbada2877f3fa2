/*
 * Holds the lobby music as one constant text, which the Score constructor reads line by line from
 * the top. The order of the lines counts: `harmony` looks up chords that are already defined, and
 * `hold` and digit patterns look up the harmony while their row is being read, so chords come
 * first, then harmony, then tracks. The 24 harmony words give each of the 24 bars its chord.
 * Because of `twice`, Score copies the notes 384 sixteenths later and ends with 48 bars; only
 * `theme`, which has `once=1`, is left out of the second half.
 */
namespace Saltwing.Sounds;

/// <summary>
/// A force ramp spans the bars named at the start of a row, even when its melody runs on beyond
/// them. The `answer` row at 13 names a single bar, so its D4 gets .3, while E4, F4 and G4 in the
/// next bars get .4. Chords here have four upper notes, so digit 5 in `ripple` is the first of them
/// an octave higher: A4 over Dm. Changing the number or order of a chord's notes therefore changes
/// these patterns.
/// </summary>
static class Lobby
{
    /// <summary>
    /// The music of the lobby. Eight calm bars with hints of the theme, eight with the theme on a soft piano, and eight with an answer on strings, which then
    /// calms down for the repetition.
    /// </summary>
    public const string Score = """
        tempo 88 bars 24 twice

        chord Dm   D2  A3 C4 E4 F4
        chord Dm7  D2  A3 C4 D4 F4
        chord Bb   Bb1 A3 C4 D4 F4
        chord Bb9  Bb1 F3 C4 D4 F4
        chord F    F2  A3 C4 F4 G4
        chord C/E  E2  G3 C4 D4 G4
        chord Gm   G2  G3 Bb3 D4 F4
        chord Am   A2  G3 C4 E4 A4
        chord Csus C2  G3 Bb3 D4 F4
        chord C    C2  G3 C4 E4 G4

        harmony  Dm Dm  Bb Bb  F F   Csus C
        harmony  Dm C/E F  Bb9 Gm Am Bb9  C
        harmony  Gm C   F  Dm7 Bb Am Gm   Csus

        track pad Pad level=-27 room=-7 duck=.2 low=130
          1-8    .6>.75  hold
          9-16   .7      hold
          17-22  .7>.85  hold
          23-24  .6>.4   hold

        track deep Deep level=-27 duck=.35 high=900
          3-8    .5>.7   0---------------
          9-22   .8      0-----0---0-----
          23-24  .6      0---------------

        track drops Glass level=-31 room=-3 echo=-4 pan=.25 loose=8 low=300
          2      .65     D5:1.5 A5:2.5
          4      .65     D5:1.5 A5:2.5
          6      .7      F5:1.5 C6:2.5
          8      .7      G5:1 E5:3
          17-22  .35>.5  ......4.....3...
          23-24  .5>.3   ..5...4...3...2.

        track ripple Pluck level=-34 room=-9 echo=-8 pan=-.3 loose=6 low=200
          5-8    .3>.65  1.3.2.4.3.5.4.3.
          9-16   .65>.75 1.3.2.4.3.5.4.3.
          17-22  .8>.95  1.3.5.4.6.5.3.4.
          23-24  .75>.4  1.3.2.4.3.5.4.3.

        track theme Piano once=1 level=-22.5 room=-9 echo=-18 loose=12 low=120
          9      .7      D4:1.5 A4:2.5 | G4:1 A4:.5 G4:.5 E4:2 | F4:1.5 C5:2.5 | Bb4:1 C5:.5 Bb4:.5 F4:2
          13     .8      G4:1.5 D5:2.5 | C5:1 D5:.5 C5:.5 A4:2 | Bb4:1.5 F5:2.5 | E5:1 D5:1 C5:2
          17     .65     -:2 D4:2 | -:2 E4:2 | -:2 C5:2 | -:2 A4:2 | -:2 F4:2 | -:2 E4:2 | -:2 D4:2 | D4:1.5 G4:2.5

        track left Piano level=-30 room=-10 loose=12 low=70
          9-16   .5      0---1---2-------
          17-22  .5      0---2---3---2---
          23-24  .4      0---1---2-------

        track answer Strings level=-27 room=-6 low=220
          13     .3>.4   D4:4 | E4:4 | F4:4 | G4:4
          17     .6      D5:3 Bb4:1 | C5:2 G4:2 | A4:3 C5:1 | F5:2 E5:1 C5:1
          21     .6>.3   D5:3 C5:1 | E5:2 C5:2 | D5:1.5 Bb4:.5 A4:2 | G4:4

        track kick Kick level=-29 room=-20 high=2500
          9-16   .55     x.........x.....
          17-22  .65     x......x..x.....

        track rim Rim level=-35 room=-6 pan=.15
          11-16  .5      ........x.......
          17-22  .6      ........x......o

        track shaker Shaker level=-36 room=-12 pan=-.25 loose=5
          11-16  .3>.6   o.x.o.xoo.x.o.x.
          17-22  .6      o.x.o.xoo.xoo.x.

        track swell Riser level=-38 room=-6
          7      .5      C4:8
          15     .8      C4:8

        track boom Boom level=-33 room=-8 high=700
          9      .5      C4:4
          17     .7      C4:4
        """;
}
