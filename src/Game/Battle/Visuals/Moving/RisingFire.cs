/*
 * Hangs a rocket flame on the object the first time it climbs at 4 units a second or more; the
 * flame then stays.
 */
using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Flame of a large rocket, which starts when the rocket rises.</summary>
public sealed class RisingFire : Component
{
    const float Least = 4f, Wide = 5f;

    SceneObject? fire;
    float height;

    protected override void OnStarted() => height = Object.Position.Y;

    protected override void OnUpdate()
    {
        // A frame without elapsed time counts as no climb, which avoids dividing by zero.
        float climb = Clock.Delta > 0f ? (Object.Position.Y - height) / Clock.Delta : 0f;
        height = Object.Position.Y;
        if (fire is not null || climb < Least)
            return;
        fire = Trails.Rocket(Wide);
        fire.SetParent(Object, keepWorldPose: false);
    }
}
