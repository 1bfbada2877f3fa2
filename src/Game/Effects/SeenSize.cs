using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Size of distant planes, which are drawn larger than they are. Objects that fall out of them have the same size, and shrink as the
/// player comes near.</summary>
static class SeenSize
{
    public static float At(Vector3 place) => World.Current.View.Current is { } eye ? FarSize.At(Vector3.Distance(eye.Object.Position, place)) : 1f;
}
