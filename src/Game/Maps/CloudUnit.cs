/*
 * Fades one puff's Billboard by its distance to the camera. OnUpdate does nothing until
 * WaitForTerrain has seen the terrain loaded and taken the base colour from the CloudCrashTrigger
 * on the cloud's root.
 */
namespace Saltwing.Game;

/// <summary>One puff of a cloud. It becomes more opaque as the camera comes closer.</summary>
public sealed class CloudUnit : Component
{
    const float Thinnest = 0.65f;

    /// <summary>Number of frames between two updates, because there are hundreds of puffs.</summary>
    const int Turns = 8;

    static readonly int fadeFarSqr = 3000 * 3000, fadeNearSqr = 100 * 100;

    Billboard sprite = null!;
    Colour color;
    bool ready;

    protected override void OnAwake() => sprite = Object.GetOrAdd<Billboard>();

    protected override void OnStarted() => Run(WaitForTerrain());

    protected override void OnUpdate()
    {
        // Adding the object's id spreads the puffs over different frames.
        if (!ready || (Clock.Frame + Object.Id) % Turns != 0 || World.View.Current is not { } camera || !camera.Sees(Object.Position, sprite.Size))
            return;
        float distance = Vector3.DistanceSquared(Object.Position, camera.Object.Position);
        // Works on squared distances, which saves a root: at 1500 m near is 6750000 / 8990000,
        // about 0.75, and the opacity about 0.91.
        float near = Smooth.Clamp01((fadeFarSqr - distance) / (fadeFarSqr - fadeNearSqr));
        sprite.Colour = color with { A = Thinnest + (1f - Thinnest) * near };
    }

    IEnumerator<Wait> WaitForTerrain()
    {
        while (!(TerrainManager.Exist && TerrainManager.Instance.IsTerrainLoaded))
            yield return Wait.Frame;
        color = Object.Root.Get<CloudCrashTrigger>()?.color ?? Colour.White;
        sprite.Colour = color;
        sprite.Turn = Noise.Random(Object.Id, 1) * 360f;
        ready = true;
    }
}
