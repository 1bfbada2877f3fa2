using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Warning of one missile: waves around the middle of the screen, on the side from which the missile comes. While the missile is on the screen it
/// has a mark, too.</summary>
public sealed class MissileRadarItem
{
    const float Lift = 60f, TurnTime = 0.35f;

    /// <summary>Waves in a second for a far and for a near missile, and the distance from which on they are slowest.</summary>
    const float Slow = 1.2f, Quick = 4f, Far = 1500f;

    /// <summary>Lowest opacity of a wave.</summary>
    const float Faint = 0.4f;

    const float EdgeOfView = 0.47f;

    /// <summary>Width of the waves in degrees.</summary>
    const float Apart = 28f;

    readonly RadarMap radar;
    readonly FightPage.MissileIndicator mainView;
    readonly UiImage mark;
    readonly UiImage[] waves;
    readonly float restY;
    SceneObject? srcTF, targetTF;
    RadarMapItem? item;
    float angle, velocity, beat;

    internal MissileRadarItem(RadarMap radar, FightPage.MissileIndicator view, UiImage inView)
    {
        (this.radar, mainView, mark) = (radar, view, inView);
        waves = [view.wave1, view.wave2, view.wave3];
        restY = view.arrowGroup.Y;
    }

    public bool active { get; private set; }

    internal SceneObject? Missile => targetTF;
    public bool isHide => !mainView.Visible;

    public FightPage.MissileIndicator View => mainView;

    /// <summary>Distance to the player; infinite when the missile is gone.</summary>
    public float Distance => srcTF.Exists() && targetTF.Exists() ? Vector3.Distance(srcTF.Position, targetTF.Position) : float.PositiveInfinity;

    /// <summary>True while the missile flies towards the player. After it has passed him, it is no danger until it has turned round.</summary>
    public bool Comes => srcTF.Exists() && targetTF.Exists() && Vector3.Dot(srcTF.Position - targetTF.Position, targetTF.Forward) > 0f;

    internal void SetData(SceneObject? player, SceneObject missile, RadarMapItem mapItem)
    {
        (srcTF, targetTF, item, active) = (player, missile, mapItem, true);
        mainView.arrowGroup.Y = restY - Lift;
        (angle, velocity, beat) = (0f, 0f, 0f);
        Hide(true);
    }

    public void SetSrcTF(SceneObject? player) => srcTF = player;

    public void Hide(bool on)
    {
        mainView.Visible = !on;
        if (on)
            mark.Visible = false;
    }

    /// <summary>Ends the warning, because the missile has lost the player.</summary>
    public void UnTargetPlayer()
    {
        if (!active)
            return;
        srcTF = null;
        active = false;
        radar.MissileRadarUnSpawn(this);
    }

    internal void MyUpdate()
    {
        bool there = srcTF.Exists() && targetTF.Exists();
        if (there)
        {
            float dt = radar.Clock.Delta;
            if (isHide)
                angle = item!.rotateAngle;
            angle = Smooth.DampAngle(angle, item!.rotateAngle, ref velocity, TurnTime, dt);
            mainView.Rotation = angle;
            mainView.Alpha = IsRepeated() ? 0f : 1f;
            Beat(dt);
            ShowMark();
        }
        Hide(!there);
    }

    /// <summary>True when a nearer missile comes from the same direction: one warning is enough for both.</summary>
    bool IsRepeated()
    {
        IReadOnlyList<MissileRadarItem> all = radar.Missiles;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] != this && all[i].Distance < Distance && MathF.Abs(Smooth.DeltaAngle(all[i].angle, angle)) < Apart)
                return true;
        }
        return false;
    }

    void Beat(float dt)
    {
        beat = (beat + dt * Smooth.Lerp(Quick, Slow, Distance / Far)) % 1f;
        for (int i = 0; i < waves.Length; i++)
        {
            float since = (beat - i / (float)waves.Length + 1f) % 1f;
            waves[i].Alpha = Smooth.Lerp(1f, Faint, since * 1.5f);
        }
    }

    void ShowMark()
    {
        Vector3 seen = BattleCamMgr.Instance.CurrentCamera.ToViewport(targetTF!.Position) - new Vector3(0.5f, 0.5f, 0f);
        mark.Visible = seen.Z > 0f && MathF.Abs(seen.X) < EdgeOfView && MathF.Abs(seen.Y) < EdgeOfView;
        if (!mark.Visible)
            return;
        Vector2 middle = mark.Parent!.Size / 2f + new Vector2(seen.X, -seen.Y) * UiObject.Root.Size - mark.Size / 2f;
        mark.Position = new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y));
    }
}
