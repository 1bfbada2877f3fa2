using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Planes far away are drawn larger than they are, so what falls out of them is, too, and shrinks as the player comes near.</summary>
static class SeenSize
{
    public static float At(Vector3 place) => World.Current.View.Current is { } eye ? FarSize.At(Vector3.Distance(eye.Object.Position, place)) : 1f;
}
