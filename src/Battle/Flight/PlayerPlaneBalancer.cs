namespace Saltwing.Battle;

/// <summary>Levels the wings after turns in a climb or a dive, unless the stick is pushed far along both axes.</summary>
public sealed class PlayerPlaneBalancer(SceneObject root)
{
    const float StartRoll = 5f, StopRoll = 0.1f;

    /// <summary>Stick deflections below which the plane levels itself; full deflection is 0.28.</summary>
    const float StickXFree = 0.25f, StickYFree = 0.15f;
    const int LookEvery = 10;

    bool working;
    int frames;
    Vector3 lastControl;

    public void UpdateBalance(Vector3 c, float dt)
    {
        float roll = MathF.Abs(Smooth.DeltaAngle(0f, root.EulerAngles.Z));
        if (!working)
        {
            working = ShouldStartLevelling(c, roll);
            return;
        }
        working = roll >= StopRoll;
        if (working)
            root.Rotation = Space.RotateTowards(root.Rotation, Space.Look(root.Forward), LevellingRate(roll) * dt);
    }

    bool ShouldStartLevelling(Vector3 c, float roll)
    {
        Vector3 before = lastControl;
        lastControl = c;
        if (++frames % LookEvery != 0)
            return false;
        frames = 0;
        if (roll <= StartRoll)
            return false;
        return MathF.Abs(c.X) < StickXFree || MathF.Abs(c.Y) < StickYFree
            || EasesOff(before.X, c.X) || EasesOff(before.Y, c.Y);
    }

    static bool EasesOff(float before, float now) => (before > 0f && now < before) || (before < 0f && now > before);

    static float LevellingRate(float roll) => roll > 40f ? 40f : roll > 20f ? roll : 15f;
}
