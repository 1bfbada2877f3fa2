namespace Saltwing.Game;

/// <summary>Lets the player hear what the rules tell: noises by their names, and the beeps that warn of missiles.</summary>
public sealed class BattleSounds : Component
{
    double lastWarning;

    protected override void OnCreated()
    {
        this.Listen<Heard>(Sound);
        this.Listen<MisIncomingWarning>(FightConst.MISSILE_INCOMING, OnMissileIncoming);
    }

    static void Sound(Heard noise)
    {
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
        float interval = Math.Clamp(warning.squaredDistance * 1e-6f, 0.1f, 1f);
        if (Clock.Time - lastWarning <= interval)
            return;
        lastWarning = Clock.Time;
        ASHelper.PlaySound(SoundKey.MissileWarning);
    }
}
