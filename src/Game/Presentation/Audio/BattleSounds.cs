namespace Saltwing.Game;

/// <summary>Plays the sounds that the battle's rules report by name, and the warning beeps for missiles.</summary>
public sealed class BattleSounds : Component
{
    /// <summary>Shortest time between two sounds of hits. A gun hits up to 25 times a second, which would be a rattle.</summary>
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

    /// <summary>Beeps once a second for a distant missile, and up to ten times a second for a near one.</summary>
    void OnMissileIncoming(MisIncomingWarning warning)
    {
        if (Clock.Time - lastWarning <= Math.Clamp(warning.squaredDistance * 1e-6f, 0.1f, 1f))
            return;
        lastWarning = Clock.Time;
        ASHelper.PlaySound(SoundKey.MissileWarning);
    }
}
