namespace Saltwing.Game;

/// <summary>Gives units and missiles the members that belong to their visible parts, because the rules' own classes do not know them.</summary>
public static class SeenOfUnits
{
    extension(UnitBehaviour unit)
    {
        public TargetScreenInfo? targetRect => TargetScreenInfoMgr.Exist ? TargetScreenInfoMgr.Instance.Of(unit.Object) : null;
        public SceneObject? shieldEffect => unit.Get<ShieldShow>()?.shieldEffect;

        /// <summary>Nothing in the game reads it.</summary>
        public SoundSource? flyAudio => unit.Get<PlaneLook>()?.flyAudio;
    }

    extension(MisBehaviorWrap missile)
    {
        // Nothing in the game reads these two.
        public SceneObject? chunk => MissileShow.Instance.TrailOf(missile);
        public MissileRadarItem? missileRadar => RadarMap.Instance.Missiles.FirstOrDefault(item => item.Missile == missile.Object);
    }
}
