namespace Saltwing.Game;

/// <summary>The rules' objects know nothing of pictures and sounds. Code that shows them finds here what belongs to them, under its usual
/// names.</summary>
public static class SeenOfUnits
{
    extension(UnitBehaviour unit)
    {
        public TargetScreenInfo? targetRect => TargetScreenInfoMgr.Exist ? TargetScreenInfoMgr.Instance.Of(unit.Object) : null;
        public SceneObject? shieldEffect => unit.Get<ShieldShow>()?.shieldEffect;
        public SoundSource? flyAudio => unit.Get<PlaneLook>()?.flyAudio;
    }

    extension(MisBehaviorWrap missile)
    {
        public SceneObject? chunk => MissileShow.Instance.TrailOf(missile);
        public MissileRadarItem? missileRadar => RadarMap.Instance.Missiles.FirstOrDefault(item => item.Missile == missile.Object);
    }
}
