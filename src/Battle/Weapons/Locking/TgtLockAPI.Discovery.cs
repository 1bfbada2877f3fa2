/*
 * Adds each frame's time to a watched target's discoveryLockTime until it reaches
 * interferMLockSpd, which serves here as the total in seconds; UpdateLock calls it while the state
 * is locking.
 */
namespace Saltwing.Battle;

/// <summary>Targets that have to be watched for a while before they count as found.</summary>
public sealed partial class TgtLockAPI
{
    const int PercentStep = 5;

    void TickDiscoveryLock(MisLockTgtBehaviour target, float dt)
    {
        target.discoveryLockTime += dt;
        float total = target.interferMLockSpd;
        if (target.discoveryLockTime < total)
        {
            // With a total of 8, 2 seconds give 25, which is reported; 2.1 give 26, which is not.
            int percent = (int)(target.discoveryLockTime / total * 100f);
            if (percent % PercentStep == 0)
                target.SetDiscoveryTime(percent, Discovery.Watched);
            return;
        }
        target.BeDiscoveryLocked();
        CancelLock(target);
        target.SetDiscoveryTime(100, Discovery.Found);
        Messenger.BroadcastEvent(Constant.OCCUPY_INFO, I18n.Translate("battle/discovery/tip"));
    }
}
