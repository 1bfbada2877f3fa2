using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game;

/// <summary>Moves a thing over the ground with whatever steers a plane.</summary>
public sealed class CtrlTest : Component
{
    public float MetresPerSecond { get; init; } = 1.2f;

    protected override void OnUpdate() =>
        Object.Position += new Vector3(World.Input.Value(KeyTable.Turn), 0f, World.Input.Value(KeyTable.Climb)) * MetresPerSecond * Clock.Delta;
}
