namespace Saltwing.Game;

public sealed class ScreenRadarItem;

public sealed class MissileRadarItem
{
    public void Untarget() { }
}

public sealed class RadarMap : MonoSingleton<RadarMap>
{
    public ScreenRadarItem? GetScreenRadarItem(int unitId) => null;

    public void SetIsApplyEP(bool on) { }

    public void SetIsSelceted(int unitId, bool on) { }

    public override void Release() { }
}
