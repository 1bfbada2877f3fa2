/*
 * Creates an inactive shield light on waking and switches it on when a ShieldFlash names this very
 * object. A delayed routine switches it off again.
 */
namespace Saltwing.Game;

/// <summary>Shows the light of a plane's shield for some seconds after a hit.</summary>
public sealed class ShieldShow : Component
{
    const float Seconds = 5f;

    Routine? flash;

    public SceneObject? On { get; init; }
    public Vector3 Place { get; init; }
    public Vector3 Size { get; init; } = Vector3.One;
    public SceneObject? shieldEffect { get; private set; }

    protected override void OnAwake()
    {
        shieldEffect = PlaneOutSideCtrl.CreateShieldEffect(On ?? Object, Place, Size);
        this.Listen<ShieldFlash>(ShieldAnimation);
    }

    void ShieldAnimation(ShieldFlash hit)
    {
        if (hit.Unit.Object != Object || !shieldEffect.Exists())
            return;
        shieldEffect.Active = true;
        shieldEffect.Get<ShieldRim>()?.Flare();
        // Ends the countdown of the previous hit. Otherwise a second hit after 3 seconds would go
        // dark at 5 instead of 8.
        flash?.Stop();
        flash = Run(DelayDisable(shieldEffect));
    }

    static IEnumerator<Wait> DelayDisable(SceneObject shield)
    {
        yield return Seconds;
        shield.Active = false;
    }
}
