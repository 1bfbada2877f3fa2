/*
 * Holds the music for night and storm battles as one constant text for the Score constructor,
 * which turns it into tracks of notes in a single pass. Chords must stand above the harmony that
 * names them, and the harmony above the `hold` and digit rows that read it. The four harmony lines
 * cover eight bars each, 32 in all. With `twice`, Score appends a copy of the notes 512 sixteenths
 * later and doubles the bars to 64. The tracks `far` and `theme` have `once=1` and are silent in
 * that second pass, while the accompaniment and the `low` horns play again.
 */
namespace Saltwing.Sounds;

/// <summary>
/// The last harmony word, `Asus,A`, splits bar 32 into two chords of eight sixteenths, at 496 and
/// 504. Digits are looked up at the time of each note, so digit 2 in `bows` changes from D4 to C#4
/// at 504, which shift=-12 lowers to D3 and C#3. The theme reaches its C#5 at the same moment, so
/// melody and harmony have to be edited together. Chords have three upper notes, counted in the
/// order written: over Dm, digits 1, 2 and 3 are D4, F4 and A3, and 4 is D5. Sorting them by pitch
/// would change the plucked figures.
/// </summary>
static class Night
{
    /// <summary>
    /// The music of battles at night and in storms: the same theme at half the speed. First a low pulse with plucked notes, then the theme on distant strings,
    /// an answer over falling chords with louder drums, and finally the horns.
    /// </summary>
    public const string Score = """
        tempo 118 bars 32 twice

        chord Dm   D2  D4 F4 A3
        chord C/E  E2  C4 E4 G3
        chord F    F2  F4 A3 C4
        chord Bb   Bb1 Bb3 D4 F4
        chord Gm   G2  G4 Bb3 D4
        chord Am   A2  A3 C4 E4
        chord C    C2  C4 E4 G3
        chord Eb   Eb2 Eb4 G4 Bb3
        chord Asus A1  A3 D4 E4
        chord A    A1  A3 C#4 E4

        harmony  Dm Dm  Dm Dm  Gm Gm Eb   A
        harmony  Dm C/E F  Bb  Gm Eb Asus A
        harmony  Gm Gm  Dm Dm  Eb Eb Bb   C
        harmony  Dm C/E F  Bb  Gm Am Bb   Asus,A

        track ripple Pluck level=-31 room=-9 echo=-9 pan=-.25 loose=5 low=220
          1-8    .35>.6  1.3.2...3.1.2...
          9-16   .65     1.3.2.4.3.5.4.3.
          17-24  .55>.8  1.3.2.4.3.5.4.3.
          25-32  .8      1.325.4.3.526.4.

        track bows Bows level=-28 room=-11 low=170 duck=.15 loose=4 shift=-12
          1-8    .3>.5   1...1...1.1.1...
          17-24  .45>.8  1.1.2.1.1.1.2.3.
          25-32  .8      1121131121131232

        track deep Deep level=-25 duck=.35 high=1100
          1-8    .65     0-------------0-
          9-16   .75     0-----0---0-----

        track bass Bass level=-23 duck=.45 high=4200
          17-24  .6>.8   0.....0.0.....0.
          25-32  .9      0.0...0.0.0.0.0.

        track pad Pad level=-29 room=-7 duck=.25 low=150
          1-8    .4>.6   hold
          9-24   .65     hold
          25-32  .8      hold

        track far Strings once=1 level=-25 room=-5 low=240
          9      .55     D4:1.5 A4:2.5 | G4:1 A4:.5 G4:.5 E4:2 | F4:1.5 C5:2.5 | Bb4:1 C5:.5 Bb4:.5 F4:2
          13     .65     G4:1.5 D5:2.5 | Bb4:1 C5:.5 Bb4:.5 G4:2 | A4:1.5 E5:2.5 | E5:1 D5:1 C#5:2
          17     .7      D5:3 C5:1 | Bb4:2 G4:2 | A4:3 G4:1 | F4:2 D5:2
          21     .8      Eb5:3 D5:1 | Bb4:2 G4:2 | F5:3 D5:1 | E5:2 C5:2
          25     .65     F5:4 | G5:2 E5:2 | A5:4 | F5:2 D5:2 | Bb5:4 | A5:2 E5:2 | D5:4 | A5:2 E5:2

        track theme Horns once=1 level=-21 room=-8 echo=-20 low=120
          25     .85     D4:1.5 A4:2.5 | G4:1 A4:.5 G4:.5 E4:2 | F4:1.5 C5:2.5 | Bb4:1 C5:.5 Bb4:.5 F4:2
          29     .95     G4:1.5 D5:2.5 | C5:1 D5:.5 C5:.5 A4:2 | Bb4:1.5 F5:2.5 | E5:1 D5:1 C#5:2

        track low Horns level=-28 room=-9 low=70
          5      .5      G2:4 | G2:4 | Eb3:4 | A2:4
          17     .65     G2:4 | Bb2:4 | D3:4 | A2:4 | Eb3:4 | Bb2:4 | Bb2:4 | C3:4

        track drops Glass level=-32 room=-3 echo=-5 pan=.25 low=350
          2      .55     D5:1.5 A5:2.5
          4      .55     F5:1.5 A5:2.5
          6      .6      G5:1.5 D6:2.5
          8      .6      E5:1 C#5:3

        track kick Kick level=-23 room=-22
          1-8    .6      X...............
          9-16   .8      X.........x.....
          17-24  .85     X......x..x.....
          25-32  .95     X.....x.x.x.....

        track rim Rim level=-35 room=-6 pan=.15
          5-8    .45     ........x.......
          9-16   .6      ....o...x......o

        track snare Snare level=-25 room=-11 high=8000
          17-23  .75     ........X.......
          24     .5>.9   ....x...X.x.xxxx
          25-31  .9      ........X......o
          32     .95     ........X.x.XxXx

        track taiko Taiko level=-24 room=-8
          13-16  .4>.6   x.......x..x....
          17-24  .6>.95  X..x....X..x..x.
          25-32  .8      X.....x...x...x.

        track hat Hat level=-39 room=-18 pan=.2 loose=4
          9-16   .5      ..o...o...o...o.
          17-32  .65     x.o.x.o.x.o.x.oo

        track crash Crash level=-33 room=-9
          9      .5      C4:4
          17     .7      C4:4
          25     .9      C4:4

        track boom Boom level=-27 room=-9 high=1300
          1      .8      C4:4
          9      .6      C4:4
          17     .8      C4:4
          25     1       C4:4

        track rise Riser level=-33 room=-7
          15     .6      C4:8
          23     .9      C4:8
          31     .7      C4:8
        """;
}
