namespace Saltwing.Game;

/// <summary>Frosted glass behind small things. The hangar is taken as one picture when the glass goes up; the frame
/// after, the glass stands.</summary>
public sealed class GlassCtrl : Component
{
    bool shownState;
    int pendingFrames;

    /// <summary>Wanted by the view of the moment.</summary>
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
                // a shot that was never taken would show the hangar empty
                World.View.GlassShot = false;
                glassObj.Active = false;
            }
        }
    }
}
