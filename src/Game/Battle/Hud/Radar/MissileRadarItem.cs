namespace Saltwing.Game;

/// <summary>An arrow about the middle of the view, towards a missile that comes for the player.</summary>
public sealed class MissileRadarItem
{
    const float Lift = 60f, TurnTime = 0.35f;

    readonly RadarMap radar;
    readonly FightPage.MissileIndicator mainView;
    readonly float restY;
    SceneObject? srcTF, targetTF;
    RadarMapItem? item;
    float angle, velocity;

    internal MissileRadarItem(RadarMap radar, FightPage.MissileIndicator view)
    {
        (this.radar, mainView) = (radar, view);
        restY = view.arrowGroup.Y;
    }

    public bool active { get; private set; }

    public bool isHide => !mainView.Visible;

    public FightPage.MissileIndicator View => mainView;

    /// <summary>To the player; endless when the missile is gone.</summary>
    public float Distance => srcTF.Exists() && targetTF.Exists() ? Vector3.Distance(srcTF.Position, targetTF.Position) : float.PositiveInfinity;

    internal void SetData(SceneObject? player, SceneObject missile, RadarMapItem mapItem)
    {
        (srcTF, targetTF, item, active) = (player, missile, mapItem, true);
        mainView.arrowGroup.Y = restY - Lift;
        (angle, velocity) = (0f, 0f);
        Hide(true);
    }

    public void SetSrcTF(SceneObject? player) => srcTF = player;

    public void Hide(bool on) => mainView.Visible = !on;

    /// <summary>The missile has lost the player.</summary>
    public void Untarget()
    {
        if (!active)
            return;
        srcTF = null;
        active = false;
        radar.MissileRadarUnSpawn(this);
    }

    internal void MyUpdate()
    {
        if (TimeEx.IsPaused)
            return;
        bool there = srcTF.Exists() && targetTF.Exists();
        if (there)
        {
            if (isHide)
                angle = item!.rotateAngle;
            angle = Smooth.DampAngle(angle, item!.rotateAngle, ref velocity, TurnTime, radar.Clock.Delta);
            mainView.Rotation = angle;
        }
        Hide(!there);
    }
}
