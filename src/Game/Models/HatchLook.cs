namespace Saltwing.Game;

/// <summary>Opens and closes the two halves of a door's model, as the rules do with the door.</summary>
public sealed class HatchLook : Component
{
    public const string Left = "WingLeft", Right = "WingRight";

    const float Wide = 110f;

    SceneObject? left, right;

    public required Hatch Hatch { get; init; }

    protected override void OnAwake() => (left, right) = (Object.FindDeep(Left), Object.FindDeep(Right));

    protected override void OnUpdate()
    {
        left?.LocalEulerAngles = new Vector3(0f, 0f, Wide * Hatch.Share);
        right?.LocalEulerAngles = new Vector3(0f, 0f, -Wide * Hatch.Share);
    }
}
