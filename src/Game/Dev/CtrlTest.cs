using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game;

/// <summary>Moves an object over the ground with the controls of a plane.</summary>
public sealed class CtrlTest : Component
{
    public float MetresPerSecond { get; init; } = 1.2f;

    protected override void OnUpdate() =>
        Object.Position += new Vector3(World.Input.Value(KeyTable.Turn), 0f, World.Input.Value(KeyTable.Climb)) * MetresPerSecond * Clock.Delta;
}
