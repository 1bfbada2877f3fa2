namespace Saltwing.Game;

/// <summary>A voice on the radio says what the player might miss in a fight with people: the first hit, a hull that goes, a lock, a missile that
/// struck.</summary>
public sealed class PilotVoices : Component
{
    const float Low = 0.4f, Notable = 0.2f;

    float told = 1f;
    bool hit, locked, unlocked;

    protected override void OnAwake()
    {
        // each plane has a first hit and a first lock of its own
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
