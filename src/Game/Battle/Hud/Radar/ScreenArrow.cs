using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public enum ScreenArrowType
{
    MilitaryUnit = 0,
    Missile = 1,
}

/// <summary>Arrow that turns around the middle of its layer and points to a unit outside of the screen.</summary>
public sealed class ScreenArrow : Component
{
    const float EdgeOfView = 0.45f, TurnRate = 5f, MoveTime = 0.38f, Cover = 0.6115f;

    /// <summary>Distance up to which the arrow is hidden while its unit is on the screen. Farther units are too small to be seen.</summary>
    const float hideRange = 20000f;

    /// <summary>Distance from which on arrows have their smallest size.</summary>
    const float FarSize = 2000f, Scale = 0.8875f;

    const float DeepBehind = 500f;

    FightPage.OffScreenArrow mainView = null!;
    ScreenArrowType kind;
    SceneObject? srcTF, targetTF;
    float restY, angle, velocity;

    public bool isHide => !mainView.arrowGroup.Visible;

    public void Init(FightPage.OffScreenArrow view, ScreenArrowType type)
    {
        (mainView, kind, restY) = (view, type, view.arrowGroup.Y);
        Hide(true);
    }

    public void Hide(bool on) => mainView.arrowGroup.Visible = !on;

    /// <param name="target">null hides the arrow</param>
    public void setSrcAndTargetTF(ScreenArrowType type, SceneObject? source, SceneObject? target)
    {
        (kind, srcTF, targetTF) = (type, source, target);
        mainView.extraGroup.Visible = false;
        Hide(target is null);
        if (type == ScreenArrowType.MilitaryUnit && target is not null)
            SetArrowColor(target.Tag switch
            {
                FightConst.TAG_RED => Palette.Warning,
                FightConst.TAG_BLUE => Palette.Own,
                _ => Palette.Gold,
            });
    }

    void SetArrowColor(Colour colour) => (mainView.arrowImage.Colour, mainView.arrowImage.Alpha) = (colour, Cover);

    protected override void OnLateUpdate()
    {
        if (TimeEx.IsPaused)
            return;
        if (!srcTF.Exists() || !targetTF.Exists())
        {
            Hide(true);
            return;
        }
        Vector3 seen = CentredViewport(BattleCamMgr.Instance.CurrentCamera, targetTF.Position);
        bool isOut = !IsOnScreen(seen), isUnit = kind == ScreenArrowType.MilitaryUnit;
        float distance = Vector3.Distance(srcTF.Position, targetTF.Position);
        Hide(isUnit && !isOut && distance <= hideRange);
        if (isHide)
            return;
        if (isOut)
            UpdateAngle(seen, Clock.Delta);
        if (isOut && isUnit)
            UpdateOffset(seen.Z, Clock.Delta);
        UpdateScale(distance);
    }

    /// <summary>Position on the screen: 0 in the middle, 0.5 at the edges.</summary>
    static Vector3 CentredViewport(Camera camera, Vector3 place) => camera.ToViewport(place) - new Vector3(0.5f, 0.5f, 0f);

    static bool IsOnScreen(Vector3 seen) => seen.Z >= 0f && MathF.Max(MathF.Abs(seen.X), MathF.Abs(seen.Y)) <= EdgeOfView;

    void UpdateAngle(Vector3 seen, float dt)
    {
        angle += Smooth.DeltaAngle(angle, GetBearing(seen)) * Smooth.Clamp01(TurnRate * dt);
        mainView.Rotation = angle;
    }

    void UpdateOffset(float ahead, float dt) =>
        mainView.arrowGroup.Y = Smooth.Damp(mainView.arrowGroup.Y, restY - Away(ahead), ref velocity, MoveTime, dt);

    void UpdateScale(float distance) =>
        mainView.arrowGroup.Scale = new Vector2(Math.Clamp(1.5f - MathF.Min(distance * distance / (FarSize * FarSize), 1f), 0.8f, 1.2f) * Scale);

    /// <summary>Angle of the arrow in degrees clockwise from the top. For units behind the camera it is shifted to the side.</summary>
    static float GetBearing(Vector3 seen)
    {
        float side = MathF.Abs(seen.X);
        float wide = seen.Z >= 0f || side < 0.2f ? 1f : side < 1f ? Math.Clamp(5f * side, 1f, 3f) : side < 3f ? Math.Clamp(3f / side, 1f, 3f) : 1f;
        return MathF.Atan2(seen.X * wide, seen.Y) * Space.ToDegrees;
    }

    /// <summary>Distance of the arrow from the middle in logical pixels, which is larger for units behind the camera.</summary>
    static float Away(float ahead) => ahead switch { > DeepBehind => 100f, > 0f => 130f, > -DeepBehind => 160f, _ => 200f };
}
