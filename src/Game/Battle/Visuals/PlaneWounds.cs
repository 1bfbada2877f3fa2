using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Planes that have taken much trail smoke: the player sees what his hits have done, and whom to finish.</summary>
public sealed class PlaneWounds : Component
{
    const float SmokesBelow = 0.65f, BurnsBelow = 0.3f;
    const float SmokeSize = 2.6f, FireSize = 4.5f;

    static readonly Vector3 tail = new(0f, 0.5f, -6f);

    SceneObject? smoke;
    bool burning;

    protected override void OnUpdate()
    {
        if (Get<UnitWrap>() is not { unitAction.unitProperty: not null } unit)
            return;
        float left = unit.unitAction.HpPercent();
        bool burns = left < BurnsBelow;
        if (left >= SmokesBelow || smoke is not null && burns == burning)
            return;
        smoke?.Destroy();
        smoke = Trails.Burning(burns ? FireSize : SmokeSize);
        smoke.SetParent(Object, keepWorldPose: false);
        smoke.LocalPosition = tail;
        burning = burns;
    }
}
