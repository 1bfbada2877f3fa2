namespace Saltwing.Battle;

/// <summary>The Lady of the Lake: a flying boat that has to be taken apart, stage by stage.</summary>
public sealed class MapCtl_Stroy_15 : StoryMission
{
    const float TurnRate = 30f, Everything = 1e8f;

    protected override IEnumerator<Wait> Routine(int wave)
    {
        yield return Wait.For(FirstWave());
        Boss?.SetWeakness(wave);
        MarkGoals();
    }

    BossPlaneUnitAction? Boss => mainTargetUnit.Exists() ? mainTargetUnit.Get<UnitWrap>()?.unitAction as BossPlaneUnitAction : null;

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if ((UnitSpecificType)row.unitSpecificType == UnitSpecificType.BossPlane
            && BossPlaneAttrMgr.Instance.GetWeakPoints(row.unitConfigId) is { Length: > 1 } path)
            Circle(unit, path, TurnRate);
    }

    /// <summary>In the place of the row, wherever the player is.</summary>
    protected override void PlaceAnchor() { }

    /// <summary>All or nothing: what is left is seen on the boat itself.</summary>
    protected override void ShowObjectives() => ShowObjective(WaveKills(currentWave) >= Wave.killTarget ? Wave.shownMax : 0);

    protected override float Progress() => (float)WaveKills(currentWave) / Wave.killTarget;

    /// <summary>Nothing holds her up any more, and the battle stands still while she falls.</summary>
    protected override void OnLastWaveDone()
    {
        Fight.isInMovie = true;
        Boss?.unitManager.Damage("", Everything, DamageSource.Unknown, fromPlayer: false);
    }
}
