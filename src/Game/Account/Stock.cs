namespace Saltwing.Game;

/// <summary>Takes ammunition that the player fires in battle from the stock.</summary>
public sealed class Stock : Component
{
    protected override void OnAwake() => this.Listen(Constant.MSG_InGame_WeaponCousume, static weapon =>
    {
        PlayerConfigure who = FightUnitsInfo.Instance.Pilot;
        GameDataManager.UseItem(weapon, weapon == WeaponType.Cannon ? who.CannonId : who.MissileId, 1);
    });
}
