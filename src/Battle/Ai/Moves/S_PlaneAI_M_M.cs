namespace Saltwing.Battle;

/// <summary>Breaks away to one side. All planes of a battle avoid the same side for a while, so that a swarm moves together instead of scattering.</summary>
public sealed class S_PlaneAI_M_M : S_PlaneAI_MCommon
{
    const float ReviewInterval = 30f, KeepChance = 0.5f;

    static readonly List<SPlaneAIMT> left = Group(SPlaneAIMT.ml, SPlaneAIMT.mldo), right = Group(SPlaneAIMT.mr, SPlaneAIMT.mrdo);

    sealed class Fashion
    {
        public List<SPlaneAIMT>? Excluded;
    }

    public override void Enter(PlaneAITempData d)
    {
        base.Enter(d);
        holdTime = d.Chance.OneOf(Row?.holdTimes);
        Review(d);
    }

    protected override void Next(PlaneAITempData d)
    {
        Review(d);
        PlaneAIAPI.ChooseNextMove(d, Session.Get<Fashion>().Excluded);
    }

    void Review(PlaneAITempData d)
    {
        Fashion fashion = Session.Get<Fashion>();
        if (fashion.Excluded is not null)
        {
            if (d.Now <= d.lastDirectionChange + ReviewInterval)
                return;
            d.lastDirectionChange = d.Now;
            if (d.Chance.Value <= KeepChance)
                return;
        }
        fashion.Excluded = left.Contains(Kind) ? left : right;
    }

    static List<SPlaneAIMT> Group(SPlaneAIMT from, SPlaneAIMT to) =>
        [.. Enumerable.Range((int)from, to - from + 1).Select(static kind => (SPlaneAIMT)kind)];
}
