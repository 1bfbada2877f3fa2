namespace Saltwing.Game;

/// <summary>Knows whether this battle is fought in the rain.</summary>
public sealed class RainEffectMgr : MonoSingleton<RainEffectMgr>
{
    bool rainDay;

    public void SetRainDay(bool on)
    {
        rainDay = on;
        Messenger.BroadcastEvent(Constant.RAIN_DAY, on);
    }

    public bool GetRainDay() => rainDay;

    public override void Release() { }
}
