namespace Saltwing.Game;

/// <summary>Stops the rain while the player flies above the clouds.</summary>
public sealed class DryAbove(Overcast layer) : Component
{
    bool above;

    protected override void OnUpdate()
    {
        if (World.View.Current is not { } camera || layer.IsBelow(camera.Object.Position.Y) == above)
            return;
        above = !above;
        // sent before the call below, because the lens ignores this event on a rainy day
        if (!above)
            Messenger.BroadcastEvent(Constant.RAIN_DAY, true);
        RainEffectMgr.Instance.SetRainDay(!above);
    }
}
