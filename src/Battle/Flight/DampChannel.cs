namespace Saltwing.Battle;

/// <summary>Smooths a value towards a moving target. The smoothing time is short for a distant or a steadily held target and long for one that has
/// just changed, so that the plane responds directly but does not twitch.</summary>
public sealed class DampChannel
{
    /// <summary>Share of the range that a stick may move and still count as held.</summary>
    const float HoldTolerance = 0.0875f;
    const float BlendWeight = 0.875f;
    const float FastestFollow = 57f, FollowSpeed = 60f;

    float velocity, anchor, previous, held;

    public void Reset() => (velocity, anchor, previous, held) = (0f, 0f, 0f, 0f);

    /// <summary>For turn rates and the bank angle. Follows the target faster while the value already moves quickly towards it.</summary>
    public float DampRate(float value, float target, float range, in BdParams p, float dt)
    {
        if (Arrived(value, target))
            return value;
        float way = Aim(value, target);
        float fast = FastestFollow * p.fastGain * way;
        if ((way > 0f && velocity >= fast) || (way < 0f && velocity <= fast))
        {
            velocity = FollowSpeed * p.fastGain * way / MathF.Pow(1f + p.fastGain, dt);
            previous = target;
            float next = value + velocity * dt;
            return way > 0f ? MathF.Min(next, target) : MathF.Max(next, target);
        }
        return Follow(value, target, range, p, dt);
    }

    public float DampAngle(float value, float target, float range, in BdParams p, float dt)
    {
        if (Arrived(value, target))
            return value;
        Aim(value, target);
        return Follow(value, target, range, p, dt);
    }

    bool Arrived(float value, float target)
    {
        if (value != target)
            return false;
        previous = target;
        return true;
    }

    float Aim(float value, float target)
    {
        float way = target - value;
        if (way * velocity < 0f)
            velocity = 0f;
        return way;
    }

    float Follow(float value, float target, float range, in BdParams p, float dt)
    {
        float way = target - value;
        if (way * velocity <= 0f)
            (velocity, anchor, held) = (0f, previous, 0f);
        float jump = MathF.Abs(target - previous);
        bool quiet = jump < HoldTolerance * MathF.Abs(previous - anchor) * dt * 30f;
        bool goesOn = (target - previous) * (previous - anchor) > 0f && jump >= HoldTolerance * range * dt * 30f;
        if (quiet || goesOn)
            held += dt;
        else
            (anchor, held) = (previous, 0f);
        float far = range == 0f ? 1f : MathF.Min(MathF.Abs(way) / range, 1f);
        float steady = MathF.Min(held / p.maxSmoothTime, 1f);
        float byWay = EaseTween.Value(p.maxSmoothTime, p.minSmoothTime, far, p.easeType);
        float byHold = EaseTween.Value(p.maxSmoothTime, p.minSmoothTime, steady, p.easeType);
        float smoothTime = far >= steady ? Smooth.LerpUnclamped(byHold, byWay, BlendWeight) : Smooth.LerpUnclamped(byWay, byHold, BlendWeight);
        previous = target;
        return Smooth.Damp(value, target, ref velocity, smoothTime, dt);
    }
}
