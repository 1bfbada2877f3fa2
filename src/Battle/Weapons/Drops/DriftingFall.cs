namespace Saltwing.Battle;

/// <summary>Movement of an object released by a flying plane: it loses its forward speed, drifts to the side and falls.</summary>
struct DriftingFall(Vector3 velocity, Vector3 aside, float seconds)
{
    const float Gravity = 10f;

    float elapsed, sinking = velocity.Y;

    public readonly bool Over => elapsed >= seconds;

    public Vector3 Step(float dt)
    {
        elapsed += dt;
        sinking -= Gravity * dt;
        float t = MathF.Min(elapsed / seconds, 1f);
        float ahead = (1f - t) * (1f - t), drift = 1f - t * t;
        return (new Vector3(velocity.X * ahead, sinking, velocity.Z * ahead) + aside * drift) * dt;
    }
}
