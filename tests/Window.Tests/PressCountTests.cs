namespace Saltwing.Window.Tests;

public sealed class PressCountTests
{
    /// <summary>For each frame: whether the button is down, how many presses the system has counted, and how many must be reported.</summary>
    [Theory]
    [InlineData("a click over several pictures", "1/1/1 1/0/0 0/0/0")]
    [InlineData("a tap between two pictures", "0/1/1 0/0/0 0/1/1")]
    [InlineData("let go and pressed anew between two pictures", "1/1/1 1/1/1 0/0/0")]
    [InlineData("a double tap, the second one held", "1/2/2 0/0/0")]
    [InlineData("pressed just after counting", "1/0/1 0/1/0 0/1/1")]
    [InlineData("pressed just after counting, then tapped twice more", "1/0/1 1/1/0 0/2/2")]
    [InlineData("nobody counts", "1/0/1 1/0/0 0/0/0 1/0/1")]
    public void EveryPressIsToldOnce(string what, string pictures)
    {
        var press = new PressCount();
        foreach (string picture in pictures.Split(' '))
        {
            int[] numbers = [.. picture.Split('/').Select(int.Parse)];
            Assert.True(numbers[2] == press.Since(numbers[0] == 1, numbers[1]), $"{what}: {picture}");
        }
    }
}
