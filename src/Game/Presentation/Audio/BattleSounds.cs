namespace Saltwing.Game;

/// <summary>Lets the player hear what the rules tell: noises by their names, and the beeps that warn of missiles.</summary>
public sealed class BattleSounds : Component
{
    /// <summary>A gun hits up to 25 times a second; so many pings would be a rattle.</summary>
    const float BetweenHits = 0.125f;

    double lastWarning = double.NegativeInfinity, lastHit;

    protected override void OnAwake()
    {
        this.Listen<Heard>(Sound);
        this.Listen(FightConst.MISSILE_INCOMING, OnMissileIncoming);
    }

    void Sound(Heard noise)
    {
        if (noise.Sound == SoundKey.RoundHitUnit)
        {
            if (Clock.Time - lastHit < BetweenHits)
                return;
            lastHit = Clock.Time;
        }
        if (noise.On is { } thing)
            ASHelper.PlaySoundFollow(noise.Sound, thing);
        else if (noise.At is { } place)
            ASHelper.PlaySoundAt(noise.Sound, place);
        else
            ASHelper.PlaySound(noise.Sound);
    }

    /// <summary>Once a second for a missile far away, ten times a second for one close by.</summary>
    void OnMissileIncoming(MisIncomingWarning warning)
    {
        if (Clock.Time - lastWarning <= Math.Clamp(warning.squaredDistance * 1e-6f, 0.1f, 1f))
            return;
        lastWarning = Clock.Time;
        ASHelper.PlaySound(SoundKey.MissileWarning);
    }
}
