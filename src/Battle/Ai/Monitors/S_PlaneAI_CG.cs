namespace Saltwing.Battle;

/// <summary>Keeps the pilot idle while a scripted scene plays.</summary>
public sealed class S_PlaneAI_CG : PlaneAIState
{
    public void Enter(PlaneAITempData d) { }

    public bool Execute(PlaneAITempData d) => FightMgr.Inst is { StandsStill: true };

    public void Exit(PlaneAITempData d) { }
}
