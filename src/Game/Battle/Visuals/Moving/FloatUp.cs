namespace Saltwing.Game;

/// <summary>Lets a new object come up from below the water, for instance a mine in the middle of the open sea.</summary>
public sealed class FloatUp : Component
{
    const float Depth = 6f, Seconds = 2f, LatestStart = 1.5f;

    float begin, age;

    protected override void OnAwake()
    {
        begin = LatestStart * Noise.Random(Object.Id, 0);
        Object.LocalPosition = new Vector3(0f, -Depth, 0f);
    }

    protected override void OnUpdate()
    {
        age += Clock.Delta;
        float share = Smooth.Clamp01((age - begin) / Seconds);
        Object.LocalPosition = new Vector3(0f, -Depth * (1f - share) * (1f - share), 0f);
        Enabled = share < 1f;
    }
}
