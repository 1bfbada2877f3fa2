namespace Saltwing.Battle;

/// <summary>One arm of the player's plane. The missile button fires the one that is in hand.</summary>
public abstract class Arm : Component
{
    /// <summary>What hangs below the wings, one for each round. It is switched off until the round is back.</summary>
    public List<SceneObject> Rails { get; } = [];

    /// <summary>Counts the rounds that are ready, coming back and gone. The display reads them here.</summary>
    public Magazine Magazine { get; protected set; } = null!;

    /// <summary>It needs a locked target. False: it flies where the nose points.</summary>
    public virtual bool NeedsLock => true;

    public virtual void DoAction() { }

    public virtual void SwitchIn() { }

    public virtual void SwitchOut() { }

    /// <summary>Takes a round off its rail; nothing when all are away.</summary>
    protected SceneObject? GetReadyMis(float reload)
    {
        int round = Magazine.Take(reload);
        if (round < 0)
            return null;
        SceneObject rail = Rails[round % Rails.Count];
        rail.Active = false;
        return rail;
    }

    protected override void OnUpdate()
    {
        while (Magazine?.Return() is >= 0 and int round)
        {
            if (Rails.Count > 0)
                Rails[round % Rails.Count].Active = true;
            OnRoundBack();
        }
    }

    protected virtual void OnRoundBack() { }
}
