namespace Saltwing.Tables;

partial class Configs
{
    public class WeaponComArgs : RowList<WeaponComArgsData>;

    public class WeaponComArgsData
    {
        /// <summary>greatest number of tracers without damage at the same time</summary>
        public int fakeBulletLimit = 50;
        public int fakeBulletSpeed = 1000;
        public float torpedoHitDistanceSq = 400;
        /// <summary>seconds for which a missile accelerates after a fast launch, even beyond its own speed, but never beyond speedCap</summary>
        public float speedUpTime = 1;
        public float speedCap = 700;
    }
}

public class WeaponComArgsMgr : ConfigDataMgr<WeaponComArgsMgr, Configs.WeaponComArgs>
{
    static readonly Configs.WeaponComArgsData usual = new();

    Configs.WeaponComArgsData Row => tableData.First ?? usual;

    public int GetFakeBulletLimit() => Row.fakeBulletLimit;

    public int GetFakeBulletSpeed() => Row.fakeBulletSpeed;

    public float GetTorpedoHitDistanceSq() => Row.torpedoHitDistanceSq;

    public float GetSpeedUpTime() => Row.speedUpTime;

    public float GetSpeedCap() => Row.speedCap;
}
