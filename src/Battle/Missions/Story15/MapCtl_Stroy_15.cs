namespace Saltwing.Battle;

/// <summary>Fight against the flying boat Lady of the Lake, whose weak points have to be destroyed in stages.</summary>
public sealed class MapCtl_Stroy_15 : StoryMission
{
    const float TurnRate = 30f, Everything = 1e8f;

    /// <summary>Seconds until the falling boat touches the water. The closing dialogue, which says that she is down, begins then.</summary>
    public const float Landing = 6f;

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

    /// <summary>The anchor is not moved: units appear where their rows say, wherever the player is.</summary>
    protected override void PlaceAnchor() { }

    /// <summary>Shows the task as open until all weak points are destroyed. The player can see on the boat what is left.</summary>
    protected override void ShowObjectives() => ShowObjective(WaveKills(currentWave) >= Wave.killTarget ? Wave.shownMax : 0);

    protected override float Progress() => (float)WaveKills(currentWave) / Wave.killTarget;

    /// <summary>Destroys the flying boat and stops the battle while she falls.</summary>
    protected override void OnLastWaveDone()
    {
        Fight.isInMovie = true;
        Boss?.unitManager.Damage("", Everything, DamageSource.Unknown, fromPlayer: false);
    }

    protected override IEnumerator<Wait> EndTalk(IEnumerator<Wait> next)
    {
        if (IsDecided)
            yield return Landing;
        yield return Wait.For(base.EndTalk(next));
    }
}
