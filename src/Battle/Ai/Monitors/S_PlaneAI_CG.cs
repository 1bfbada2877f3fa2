namespace Saltwing.Battle;

/// <summary>While a scripted scene plays, the pilot does nothing.</summary>
public sealed class S_PlaneAI_CG : PlaneAIState
{
    public void Enter(PlaneAITempData d) { }

    public bool Execute(PlaneAITempData d) => FightMgr.Inst is { StandsStill: true };

    public void Exit(PlaneAITempData d) { }
}
