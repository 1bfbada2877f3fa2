using System.Numerics;

namespace Saltwing.Window.Tests;

public sealed class PadAxesTests
{
    [Theory]
    [InlineData(0.08f, -0.08f, 0f, 0f)]
    [InlineData(0f, -1f, 0f, 1f)]
    [InlineData(-0.96f, 0f, -1f, 0f)]
    [InlineData(0.72f, 0.72f, 0.707f, -0.707f)]
    public void SticksRestInTheMiddleAndReachTheirRim(float x, float y, float right, float up)
    {
        Vector2 push = PadAxes.Stick(x, y);
        Assert.Equal(right, push.X, 0.01f);
        Assert.Equal(up, push.Y, 0.01f);
    }

    /// <summary>
    /// Players who follow a target push the stick slightly to the side of straight on. There must also be no jump at the edge of the dead zone.
    /// </summary>
    [Fact]
    public void ASmallCorrectionBesideAStrongPushIsKept()
    {
        Vector2 push = PadAxes.Stick(0.06f, -0.7f);
        Assert.Equal(0.06f / 0.7f, push.X / push.Y, 0.001f);
        Assert.InRange(PadAxes.Stick(0.125f, 0f).X, 0.001f, 0.02f);
    }

    [Theory]
    [InlineData(-1f, 0f)]
    [InlineData(-0.9f, 0f)]
    [InlineData(0.12f, 0.5f)]
    [InlineData(1f, 1f)]
    public void TriggersGoFromNothingToAll(float reported, float pulled) => Assert.Equal(pulled, PadAxes.Trigger(reported), 0.01f);
}
