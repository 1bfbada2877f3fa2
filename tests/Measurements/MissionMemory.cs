using Saltwing.Rehearsal;

namespace Saltwing.Measurements;

/// <summary>Memory after a whole evening, compared with that after the first round of all missions.</summary>
public sealed class MissionMemory : Measurement
{
    const int Missions = 20;

    public override string Name => "left behind by a mission";
    public override string Unit => "KB";
    public override double Limit => 1;

    /// <summary>A real leak appears in every run.</summary>
    public override int Runs => 3;

    public override double Run()
    {
        PlayAll();
        long before = GC.GetTotalMemory(true);
        PlayAll();
        return Math.Max(0, GC.GetTotalMemory(true) - before) / 1024.0 / Missions;
    }

    static void PlayAll()
    {
        for (int mission = 1; mission <= Missions; mission++)
            MissionRun.Play(mission, Skill.Able, seed: 1);
    }
}
