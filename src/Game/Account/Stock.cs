namespace Saltwing.Game;

/// <summary>Takes what the player fires in a battle out of what he owns.</summary>
public sealed class Stock : Component
{
    protected override void OnAwake() => this.Listen(Constant.MSG_InGame_WeaponCousume, static weapon =>
    {
        PlayerConfigure who = FightUnitsInfo.Instance.Pilot;
        GameDataManager.UseItem(weapon, weapon == WeaponType.Cannon ? who.CannonId : who.MissileId, 1);
    });
}
