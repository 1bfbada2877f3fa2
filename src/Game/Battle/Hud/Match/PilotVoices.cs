namespace Saltwing.Game;

/// <summary>Plays radio messages for events that the player might miss in a battle between players: the first hit, a damaged hull, a lock, a hit by the
/// player's missile.</summary>
public sealed class PilotVoices : Component
{
    const float Low = 0.4f, Notable = 0.2f;

    float told = 1f;
    bool hit, locked, unlocked;

    protected override void OnAwake()
    {
        // the first hit and the first lock are announced once for each plane
        this.Listen(FightConst.PLAYER_CREATED, _ => (told, hit, locked, unlocked) = (1f, false, false, false));
        this.Listen(FightConst.PLAYER_HP, (share, _, _) => OnHp(share));
        this.Listen<OwnMissileHit>(static _ => GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceMissileHit));
        this.Listen(Constant.MSG_MyMissileLocked, () => Once(ref locked, SoundKey.VoiceLocked));
        this.Listen(Constant.MSG_MyMissileUnLocked, () =>
        {
            if (locked)
                Once(ref unlocked, SoundKey.VoiceLockLost);
        });
    }

    void OnHp(float share)
    {
        if (share <= 0f || share >= told)
            return;
        if (!hit)
            Once(ref hit, SoundKey.VoiceFirstHit);
        else if (share < Low && told > Low)
            GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceHpLow);
        else if (told - share >= Notable)
            GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceHpLoss);
        else
            return;
        told = share;
    }

    static void Once(ref bool said, string line)
    {
        if (said)
            return;
        said = true;
        GameVoiceCtrl.Instance.PlayPvpGameVoice(line);
    }
}
