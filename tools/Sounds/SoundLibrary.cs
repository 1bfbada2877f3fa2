/*
 * Pairs each sound's name and target loudness with the function that makes it. Building the list
 * computes no audio: a recipe runs only when Sound.Record calls it, and the result then goes
 * through Master with the loudness given here. Loops decides between Master.Loop and
 * Master.Single, so the flag changes how a sound is finished and measured, not only how it is
 * played. Frequent sounds come from the helper Takes, which turns one entry into several Sounds
 * that differ in name and seed. The distance constants fill FullMetres; an entry without one keeps
 * 0 and has no place in the world.
 */
namespace Saltwing.Sounds;

/// <summary>All sounds of the game. Their balance is set by the loudness here, so the game plays them all at volume 1.</summary>
public static class SoundLibrary
{
    // Metres within which a sound in the world has its full strength.
    const double Plane = 60, Launch = 150, Motor = 300, Splash = 150, Burst = 250, Far = 900;
    /// <summary>Hits have their full strength as far as most guns reach, because they tell the shooter that the target was hit.</summary>
    const double Hit = 900;

    /// <summary>
    /// Filled once, when the class is first used. Names become file names, so they must be unique,
    /// including those that Takes adds: the seeds 150, 350 and 550 give "flare" with Takes = 3,
    /// then "flare-2" and "flare-3" with Takes = 1. Another seed therefore adds a file and raises
    /// the first one's count. By contrast, "streak-1" to "streak-5" are separate sounds, not
    /// versions to choose from. Entries made by Takes stay effects that do not loop, and their
    /// Source points into that helper, not to the entry here. The cannon loop passes
    /// Cannon.PlayedAt on, so that its file is written for the pitch at which it is played.
    /// </summary>
    public static IReadOnlyList<Sound> All { get; } =
    [
        new("music-lobby", -20, () => Band.Play(new Score(Lobby.Score), roomSeconds: 3.2, roomHertz: 4200)) { Loops = true, Group = SoundGroup.Music },
        new("music-battle", -24, () => Band.Play(new Score(Battle.Score), roomSeconds: 1.9, roomHertz: 5200)) { Loops = true, Group = SoundGroup.Music },
        new("music-night", -24, () => Band.Play(new Score(Night.Score), roomSeconds: 2.4, roomHertz: 4600)) { Loops = true, Group = SoundGroup.Music },

        // ---- flight ----
        new("engine-roar", -27, JetEngine.Roar) { Loops = true, PitchShare = 0.2 },
        new("engine-whine", -39, JetEngine.Whine) { Loops = true, PitchShare = 0.4 },
        new("engine-burner", -22, JetEngine.Burner) { Loops = true, PitchShare = 0.1 },
        new("engine-other", -18, JetEngine.Other) { Loops = true, FullMetres = Plane },
        new("wind", -28, JetEngine.Wind) { Loops = true },
        new("sonic-boom", -13, Air.SonicBoom),
        new("manoeuvre-rolls", -23, Manoeuvre.AileronRolls.Fly) { FullMetres = Plane },
        new("manoeuvre-up", -23, Manoeuvre.PullUp.Fly) { FullMetres = Plane },
        new("manoeuvre-half-loop", -23, Manoeuvre.HalfLoop.Fly) { FullMetres = Plane },
        new("manoeuvre-cobra", -23, Manoeuvre.Cobra.Fly) { FullMetres = Plane },
        new("manoeuvre-loop", -23, Manoeuvre.Loop.Fly) { FullMetres = Plane },
        new("manoeuvre-yoyo", -23, Manoeuvre.YoYo.Fly) { FullMetres = Plane },
        new("manoeuvre-turn", -23, Manoeuvre.HardTurn.Fly) { FullMetres = Plane },
        new("manoeuvre-barrel", -23, Manoeuvre.BarrelRoll.Fly) { FullMetres = Plane },

        // ---- weapons ----
        new("cannon-loop", -19, Cannon.Burst) { Loops = true, PlayedAt = Cannon.PlayedAt },
        .. Takes("cannon-tail", -21, 0, Cannon.Tail, 100, 104, 108),
        new("cannon-overheat", -22, Cannon.Overheat),
        .. Takes("missile-launch-own", -17, 0, Missile.LaunchOwn, 121, 124, 127),
        new("missile-launch-other", -22, Missile.LaunchOther) { FullMetres = Motor },
        new("missile-fly-by", -19, Missile.FlyBy),
        new("rocket-launch", -19, () => Special.Rocket(311)) { FullMetres = Launch },
        new("torpedo-launch", -21, () => Special.Torpedo(331)) { FullMetres = Launch },
        .. Takes("flare", -20, Launch, Missile.Flare, 150, 350, 550),
        new("jamming", -21, () => Special.Jamming(341)) { FullMetres = Launch },
        new("cloak", -23, () => Special.Cloak(342)),
        new("wasp-launch", -20, () => Special.Wasp(343)),
        new("drop-tanks", -20, () => Special.Tanks(344)),
        new("firework-launch", -15, () => Special.Firework(345)),
        new("stone-launch", -16, () => Special.Stone(346)),
        new("drop-crate", -21, () => Special.Crate(351)),
        new("drop-light", -22, () => Special.LightBomb(361)),

        // ---- explosions and hits ----
        .. Takes("explosion-near", -12, Burst, seed => Explosion.Near(seed), 201, 211, 221),
        .. Takes("explosion-missile", -14, Burst, seed => Explosion.Near(seed, 0.7), 202, 212, 222),
        .. Takes("explosion-rocket", -17, Burst, seed => Explosion.Near(seed, 0.45), 203, 213),
        new("explosion-far", -21, () => Explosion.Far(231)) { FullMetres = Far },
        new("explosion-own", -11, () => Explosion.Own(232)) { FullMetres = Burst },
        new("explosion-ammunition", -13, () => Explosion.Ammunition(233)) { FullMetres = Burst },
        new("explosion-masonry", -13, () => Explosion.Masonry(234)) { FullMetres = Burst },
        new("explosion-submarine", -15, () => Explosion.Submarine(235)) { FullMetres = Burst },
        .. Takes("ground-impact", -16, Burst, Explosion.Ground, 236, 237),
        new("water-splash", -19, () => Water.Splash(241)) { FullMetres = Splash },
        .. Takes("hit-own", -20, Hit, Hits.OwnHull, 251, 261, 271),
        .. Takes("hit-enemy", -27, Hit, Hits.Enemy, 281, 291, 301),
        .. Takes("hit-stone", -24, Hit, Hits.Stone, 282, 292),

        // ---- cockpit: warnings are audible while somebody speaks ----
        new("missile-warning", -27, Cockpit.MissileWarning) { Group = SoundGroup.Alarm },
        new("locked", -24, Cockpit.Locked) { Group = SoundGroup.Alarm },
        new("low-energy", -25, Cockpit.LowEnergy) { Group = SoundGroup.Alarm },

        // ---- short musical phrases ----
        new("opening", -20, () => Stings.Play(Stings.Opening)),
        new("mission-cue", -20, () => Stings.Play(Stings.MissionCue)),
        new("wave-cleared", -20, () => Stings.Play(Stings.WaveCleared)),
        new("streak-1", -21, () => Stings.Play(Stings.Streak(1))),
        new("streak-2", -20, () => Stings.Play(Stings.Streak(2))),
        new("streak-3", -20, () => Stings.Play(Stings.Streak(3))),
        new("streak-4", -19, () => Stings.Play(Stings.Streak(4))),
        new("streak-5", -19, () => Stings.Play(Stings.Streak(5))),
        new("end-kill-fall", -19, () => Stings.Play(Stings.EndKillFall)),
        new("end-kill-rise", -19, () => Stings.Play(Stings.EndKillRise)),
        new("victory", -18, () => Stings.Play(Stings.Victory)) { Group = SoundGroup.Interface },

        // ---- menus ----
        new("button-click", -33, Menu.Click) { Group = SoundGroup.Interface },
        new("button-equip", -28, Menu.Equip) { Group = SoundGroup.Interface },
        new("button-equipped", -32, Menu.Equipped) { Group = SoundGroup.Interface },
        new("button-locked", -30, Menu.Locked) { Group = SoundGroup.Interface },
        new("confirm", -26, Menu.Confirm) { Group = SoundGroup.Interface },
        new("purchase", -24, Menu.Purchase) { Group = SoundGroup.Interface },
        new("wheel", -28, Menu.Wheel) { Group = SoundGroup.Interface },
        new("reward", -21, Menu.Reward) { Group = SoundGroup.Interface },
        new("level-up", -18, Menu.LevelUp) { Group = SoundGroup.Interface },
    ];

    /// <summary>Makes several versions of a frequent sound, so that the repetition is not noticed.</summary>
    static IEnumerable<Sound> Takes(string name, double loudness, double fullMetres, Func<int, Clip> make, params int[] seeds) =>
        seeds.Select((seed, i) => new Sound(i == 0 ? name : $"{name}-{i + 1}", loudness, () => make(seed))
        {
            FullMetres = fullMetres,
            Takes = i == 0 ? seeds.Length : 1,
        });
}
