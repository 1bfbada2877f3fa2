/*
 * Lays a two-second veil of dust colour over the sprites collected from its object. OnStarted
 * gathers and hides them, SandStormState shows them fully faded out, and OnUpdate then drives
 * their strength by flashTime until they are hidden again.
 */
namespace Saltwing.Game;

/// <summary>Dust in front of the lens when a sandstorm begins.</summary>
public sealed class SandStormCamMask : Component
{
    const float Half = 1f, Strongest = 0.45f;

    readonly List<Billboard> maskSprites = [];
    bool flashing;
    float flashTime;

    public Colour maskColor { get; set; } = new(0.62f, 0.46f, 0.30f);

    protected override void OnStarted()
    {
        Object.Collect(maskSprites, inactiveToo: false);
        foreach (Billboard sprite in maskSprites)
        {
            sprite.Colour = maskColor.Fade(0f);
            sprite.Object.Active = false;
        }
        this.Listen(Constant.SandStormState, OnSandStormState);
    }

    protected override void OnUpdate()
    {
        if (!flashing)
            return;
        flashTime += Clock.Delta;
        // Climbs to 0.45 at one second and falls back to 0 at two; at 1.5 s it is 0.45 * 0.5 =
        // 0.225. Max stops a late frame from making it negative.
        float strength = Strongest * MathF.Max(0f, flashTime <= Half ? flashTime : 2f * Half - flashTime);
        foreach (Billboard sprite in maskSprites)
        {
            sprite.Colour = maskColor.Fade(strength);
            if (flashTime > 2f * Half)
                sprite.Object.Active = false;
        }
        flashing = flashTime <= 2f * Half;
    }

    void OnSandStormState(bool on)
    {
        flashing = on;
        foreach (Billboard sprite in maskSprites)
        {
            sprite.Colour = maskColor.Fade(0f);
            sprite.Object.Active = true;
        }
    }
}
