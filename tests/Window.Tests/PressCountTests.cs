namespace Saltwing.Window.Tests;

public sealed class PressCountTests
{
    /// <summary>For each frame: whether the button is down, how many presses the system has counted, and how many must be reported.</summary>
    [Theory]
    [InlineData("a click over several frames", "1/1/1 1/0/0 0/0/0")]
    [InlineData("a tap between two frames", "0/1/1 0/0/0 0/1/1")]
    [InlineData("released and pressed again between two frames", "1/1/1 1/1/1 0/0/0")]
    [InlineData("a double tap, the second one held", "1/2/2 0/0/0")]
    [InlineData("pressed just after counting", "1/0/1 0/1/0 0/1/1")]
    [InlineData("pressed just after counting, then tapped twice more", "1/0/1 1/1/0 0/2/2")]
    [InlineData("the system does not count", "1/0/1 1/0/0 0/0/0 1/0/1")]
    public void EveryPressIsReportedOnce(string what, string frames)
    {
        var press = new PressCount();
        foreach (string frame in frames.Split(' '))
        {
            int[] numbers = [.. frame.Split('/').Select(int.Parse)];
            Assert.True(numbers[2] == press.Since(numbers[0] == 1, numbers[1]), $"{what}: {frame}");
        }
    }
}
