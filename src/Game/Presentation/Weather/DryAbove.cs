namespace Saltwing.Game;

/// <summary>Over the clouds no rain falls: it ends for a pilot who climbs through them, and begins again below.</summary>
public sealed class DryAbove(Overcast layer) : Component
{
    bool above;

    protected override void OnUpdate()
    {
        if (World.View.Current is not { } camera || layer.IsBelow(camera.Object.Position.Y) == above)
            return;
        above = !above;
        // the lens only listens on a dry day
        if (!above)
            Messenger.BroadcastEvent(Constant.RAIN_DAY, true);
        RainEffectMgr.Instance.SetRainDay(!above);
    }
}
