namespace Saltwing.Battle.Tests;

/// <summary>A player who leaves in the middle of a mission has lost it. Nothing of it may affect the next battle.</summary>
public sealed class LeavingTests
{
    public static TheoryData<int> Missions => [.. Enumerable.Range(1, 20)];

    [Theory]
    [MemberData(nameof(Missions))]
    public void LeavesNothingBehindInAnyWave(int mission)
    {
        int waves = MissionRun.Play(mission, Skill.Able, 1).Waves.Split(' ').Length;
        for (int wave = 1; wave <= waves; wave++)
        {
            var errors = new List<string>();
            using IDisposable listening = Log.Capture((level, text) =>
            {
                if (level == LogLevel.Error)
                    errors.Add(text);
            });
            Outcome left = MissionRun.Play(mission, Skill.Able, 1, leaveIn: wave);
            Assert.True(left is { Won: false, Ended: true }, $"leaving in wave {wave}: {left}");
            Assert.Empty(errors);
        }
    }
}
