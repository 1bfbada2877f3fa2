/*
 * Holds the music of battles as one text: tempo and length, the notes of each chord, the harmony,
 * and then the tracks with their settings and notes. Band plays the score once it has been read
 * into tracks and notes. The five harmony lines name eight bars each, which makes the 40 bars of
 * the first line, and the numbers before the notes place them in these bars. To the compiler all
 * this is plain text, so a misspelt chord or a bar with too many notes does not stop the build.
 */
namespace Saltwing.Sounds;

/// <summary>
/// Band matches level to the measured loudness of a track, so louder notes do not make the whole
/// track louder. Because the mix is scaled by its peak at the end, the levels count relative to
/// each other: the theme leads at -21 and the hat is lowest at -38. The settings room and echo are
/// decibels relative to the track, low and high are filter limits in hertz, and loose is in
/// milliseconds. The track must keep the name kick, since duck follows it: at force 1, duck=.45
/// lowers the bass to about 0.57 at the deepest point.
/// </summary>
static class Battle
{
    /// <summary>
    /// The music of battles, with the theme of the lobby. First a pulse and the theme on horns, then a darker answer on strings, a quiet part that builds up,
    /// and the theme again with all instruments. The last chord leads back to the pulse.
    /// </summary>
    public const string Score = """
        tempo 146 bars 40 twice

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

        harmony  Dm Dm  Dm Dm  Bb Bb C    C
        harmony  Dm C/E F  Bb  Gm Am Bb   Asus,A
        harmony  Bb C   Dm Dm  Gm Bb Eb   A
        harmony  Dm Dm  Bb Bb  Gm Gm Asus A
        harmony  Dm C/E F  Bb  Gm Am Bb   Asus,A

        track bows Bows level=-25 room=-12 low=180 duck=.15 loose=4 shift=-12
          1-8    .55>.75 1121131121131232
          9-16   .7      1121131121131232
          17-24  .6      1.1.2.1.3.1.2.1.
          25-28  .25>.4  1121131121131232
          29-32  .4>.9   1121131121131232
          33-40  .85     1121131121131232

        track high Bows level=-30 room=-10 low=300 loose=4
          5-8    .4>.7   ..4...4...4.4.4.
          29-32  .3>.9   4.3.4.3.4.3.4.3.
          33-40  .75     4.34.34.34.34.3.

        track bass Bass level=-22 duck=.45 high=5000
          1-8    .7      0.0.0.0.0.0.0.0.
          9-16   .85     0.000.000.000.0.
          17-24  .75     0-----0-0---0.0.
          25-28  .4      0---------------
          29-32  .4>.9   0.0.0.0.0.0.0.0.
          33-40  .95     0.000.000.000.0.

        track pad Pad level=-30 room=-8 duck=.3 low=160
          9-24   .6      hold
          25-32  .4>.9   hold
          33-40  .85     hold

        track theme Horns once=1 level=-21 room=-9 echo=-22 low=130
          5      .6      D4:1.5 A4:2.5 | -:4 | E4:1.5 G4:2.5 | -:4
          9      .8      D4:1.5 A4:2.5 | G4:1 A4:.5 G4:.5 E4:2 | F4:1.5 C5:2.5 | Bb4:1 C5:.5 Bb4:.5 F4:2
          13     .85     G4:1.5 D5:2.5 | C5:1 D5:.5 C5:.5 A4:2 | Bb4:1.5 F5:2.5 | E5:1 D5:1 C#5:2
          33     .95     D4:1.5 A4:2.5 | G4:1 A4:.5 G4:.5 E4:2 | F4:1.5 C5:2.5 | Bb4:1 C5:.5 Bb4:.5 F4:2
          37     1       G4:1.5 D5:2.5 | C5:1 D5:.5 C5:.5 A4:2 | Bb4:1.5 F5:2.5 | E5:1 D5:1 C#5:2

        track low Horns level=-27 room=-10 low=80
          17     .7      Bb2:4 | C3:4 | D3:4 | A2:4 | G2:4 | Bb2:4 | Eb3:4 | A2:2 C#3:2
          33     .85     D3:4 | E3:4 | F3:4 | Bb2:4 | G2:4 | A2:4 | Bb2:4 | A2:4

        track answer Strings level=-24 room=-8 low=250
          17     .75     F5:3 D5:1 | E5:3 C5:1 | D5:2 A4:2 | F5:2 A5:2
          21     .8      Bb5:3 A5:1 | F5:2 D5:2 | G5:2 Eb5:2 | E5:2 C#5:2
          33     .7      F5:4 | G5:2 E5:2 | A5:4 | F5:2 D5:2 | Bb5:4 | A5:2 E5:2 | D5:4 | A5:2 E5:2

        track lead Lead once=1 level=-28 room=-12 echo=-10 low=300
          33     .7      D5:1.5 A5:2.5 | G5:1 A5:.5 G5:.5 E5:2 | F5:1.5 C6:2.5 | Bb5:1 C6:.5 Bb5:.5 F5:2
          37     .8      G5:1.5 D6:2.5 | C6:1 D6:.5 C6:.5 A5:2 | Bb5:1.5 F6:2.5 | E6:1 D6:1 C#6:2

        track drops Glass level=-33 room=-4 echo=-5 low=400
          25     .6      D5:1.5 A5:2.5 | -:4 | F5:1.5 C6:2.5 | -:4 | G5:1.5 D6:2.5 | -:4

        track kick Kick level=-22 room=-26
          1-8    .9      X.......x.......
          9-16   .95     X.....x.x..x....
          17-24  .9      X.........x.....
          29-31  .5>.9   X...x...x...x...
          33-40  1       X...x..xx...x.x.

        track snare Snare level=-24 room=-13 high=8500
          9-15   .85     ....X.......X...
          16     .85     ....X...o.o.X.xx
          17-24  .85     ........X.......
          29-31  .2>.7   x.x.x.x.x.x.x.x.
          32     .6>1    xxxxxxxxxxxxxxxx
          33-39  .95     ....X..o.o..X...
          40     1       ....X..oX.x.XxXx

        track taiko Taiko level=-23 room=-9
          1-8    .85     X..x..x.X..x..x.
          17-24  .9      X..x..X.....x.x.
          29-32  .4>1    X..x..x.X..x..x.
          33-40  .8      X.....x...x...x.

        track hat Hat level=-38 room=-20 pan=.2 loose=3
          5-8    .3>.6   x...x...x...x...
          9-16   .7      x.o.x.o.x.o.x.oo
          17-24  .6      x...x...x...x...
          25-28  .4      ..o...o...o...o.
          33-40  .8      xoxoxoxoxoxoxoxo

        track crash Crash level=-32 room=-10
          1      .8      C4:4
          9      .9      C4:4
          17     .8      C4:4
          33     1       C4:4
          37     .8      C4:4

        track boom Boom level=-27 room=-10 high=1500
          1      .9      C4:4
          17     .8      C4:4
          25     .9      C4:4
          33     1       C4:4

        track rise Riser level=-31 room=-8
          7      .7      C4:8
          31     1       C4:8
          39     .8      C4:8
        """;
}
