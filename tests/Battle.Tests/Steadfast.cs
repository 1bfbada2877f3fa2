namespace Saltwing.Battle.Tests;

/// <summary>A player who always continues with another plane, and can pay for it.</summary>
sealed class Steadfast : IShow, IPlayerState
{
    public long Gold => 1000;

    public bool IsUrgent { get; set; }

    public PlayerConfigure Pilot() => FightUnitsInfo.Instance.Pilot;

    public IEnumerator<Wait> Opening()
    {
        yield break;
    }

    public void AskRevive(int reviveCount, Callback flyOn, Callback giveUp) => flyOn();
}
