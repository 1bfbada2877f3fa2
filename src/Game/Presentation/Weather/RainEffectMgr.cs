/*
 * Keeps the battle's rain flag, stored before RAIN_DAY is broadcast so that listeners calling
 * GetRainDay read the new value.
 */
namespace Saltwing.Game;

/// <summary>Stores whether it rains during this battle.</summary>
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
