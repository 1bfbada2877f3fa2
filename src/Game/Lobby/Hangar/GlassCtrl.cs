namespace Saltwing.Game;

/// <summary>Frosted glass behind small items. The hangar is captured as one picture, and the glass appears in the next frame.</summary>
public sealed class GlassCtrl : Component
{
    bool shownState;
    int pendingFrames;

    /// <summary>Whether the current view needs the glass.</summary>
    public bool showGlass { get; set; }

    public SceneObject glassObj { get; set; } = null!;

    protected override void OnStarted() => glassObj.Active = false;

    protected override void OnUpdate()
    {
        if (pendingFrames >= 1)
        {
            glassObj.Active = true;
            pendingFrames = 0;
        }
        else if (showGlass != shownState)
        {
            shownState = showGlass;
            if (showGlass)
            {
                World.View.GlassShot = true;
                pendingFrames++;
            }
            else
            {
                // cancels a pending capture, for which the hangar would be drawn without its models
                World.View.GlassShot = false;
                glassObj.Active = false;
            }
        }
    }
}
