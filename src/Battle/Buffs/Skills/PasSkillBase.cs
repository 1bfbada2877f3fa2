namespace Saltwing.Battle;

/// <summary>What makes a skill act.</summary>
public enum PasSkillTriggerType { HP }

/// <summary>A skill of a refit item that acts by itself.</summary>
public abstract class PasSkillBase;

/// <summary>Gives a buff once, when the hull falls to a share of its HP.</summary>
public sealed class PasSkillHpTrigger : PasSkillBase
{
    readonly int percent;
    readonly Configs.BuffDataData bufferData;
    bool fired;

    public PasSkillHpTrigger(UnitAttribute plane, int percent, int buff)
    {
        this.percent = percent;
        bufferData = BuffDataMgr.Instance.GetBuffData(buff);
        plane.onHpChanged += OnHpChanged;
    }

    void OnHpChanged(float before, float now, float most)
    {
        if (fired || now <= 0f || !Above(before, most) || Above(now, most))
            return;
        fired = true;
        BuffMgr.Instance.BuffFactory(bufferData, false);
    }

    bool Above(float hp, float most) => hp * 100f > percent * most;
}
