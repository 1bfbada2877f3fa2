namespace Saltwing.Battle;

/// <summary>The flagship Pike is there from the start. Until her jammers are destroyed, missiles cannot lock on her and she does not fight.</summary>
public sealed class MapCtl_Stroy_17 : StoryMission
{
    const int Seen = 11702;

    SiteBehaviour pike = null!;

    protected override void OnWaiting(SceneObject unit, Configs.MapStroyCombatData row)
    {
        ArmPreSpawnedUnit(unit, row, doAttack: true);
        pike = (SiteBehaviour)unit.Get<UnitWrap>()!.unitAction;
        Wake(false);
    }

    /// <summary>Activates the flagship when her own wave begins.</summary>
    protected override IEnumerator<Wait> Routine(int wave)
    {
        yield return Wait.For(FirstWave());
        if (wave == Seen)
            Wake(true);
    }

    void Wake(bool on)
    {
        pike.SetIsParalysis(!on);
        pike.unitManager.targetManager!.targetType = on ? MisTgtType.air : MisTgtType.cantLock;
        foreach (UnitBehaviour part in pike.childUnits.Where(static part => part.Exists()).Select(static part => part.unitAction).Append(pike))
            part.SetLockHp(on ? UnitBehaviour.NoLock : part.unitProperty.Hp);
    }
}
