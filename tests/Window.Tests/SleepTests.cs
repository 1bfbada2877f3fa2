namespace Saltwing.Window.Tests;

public sealed class SleepTests
{
    /// <summary>A battle against the computer is paused in the frame after a sleep, and only then.</summary>
    [Theory]
    [InlineData("the lid was closed for half a minute", 30, true)]
    [InlineData("a slow frame", 1, false)]
    [InlineData("somebody has set the clock back", -3600, false)]
    public void TheFrameAfterASleepIsNoticed(string what, int seconds, bool slept)
    {
        var sleep = new Sleep();
        DateTime now = DateTime.UtcNow;
        Assert.False(sleep.HasEnded(now), "the first frame");
        Assert.True(slept == sleep.HasEnded(now.AddSeconds(seconds)), what);
        Assert.False(sleep.HasEnded(now.AddSeconds(seconds + 0.02)), "the next frame");
    }
}
