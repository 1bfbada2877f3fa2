namespace Saltwing.Rehearsal;

/// <summary>A battle around one plane. Targets are placed relative to it and move with it.</summary>
sealed class TestFlight : Skirmish
{
    const float Height = 2000f;

    /// <summary>Hit points that no weapon in the game can use up.</summary>
    public const float Endless = 1e6f;

    readonly Dictionary<UnitWrap, Vector3> towed = [];

    readonly Fit fit;

    public TestFlight(Fit fit, int seed = 1) : base(seed)
    {
        this.fit = fit;
        Tables.Player = fit;
        UnitsCreator.CreateRoomPlane(new PlayerConfigure(fit.Plane, new Vector3(0f, Height, 0f), Quaternion.Identity, "")
        {
            MissileId = fit.Missile, CannonId = fit.Cannon, SpecialWeapon0 = fit.Special, Refits = fit.Refits,
        }, true);
        Run(0.1f);
        if (fit.IsInNeed)
            Own.Hp = 0.2f * Own.MaxHp;
        if (fit.Card > 0)
            BuffMgr.Instance.BuffFactory(BuffDataMgr.Instance.GetBuffData(fit.Card), false);
    }

    public MyPlaneBehaviour Plane => Player!;

    public PlaneAttribute Own => Plane.planeProperty;

    /// <param name="place">relative to the plane, which looks along z</param>
    public UnitWrap Tow(Vector3 place, int grade = 3)
    {
        UnitWrap unit = AddStill(grade, Camps.Red, Plane.Object.ToWorld(place));
        unit.unitAction.unitProperty.MaxHp = unit.unitAction.unitProperty.Hp = Endless;
        towed[unit] = place;
        return unit;
    }

    public void Move(UnitWrap unit, Vector3 place) => towed[unit] = place;

    /// <summary>Begins the pilot's actions.</summary>
    public void Act()
    {
        Order(now => (fit.TakesSpecial ? now.Take(1) : now) with { Stick = fit.Stick, Speed = fit.Speed, Cannon = fit.Fires });
        if (fit.Trick != SAType.None)
            PlayerPlaneCommondMgr.Inst.FingerSwipe(fit.Trick);
    }

    public void Fly(float seconds, Action? look = null) => Until(() =>
    {
        look?.Invoke();
        return false;
    }, seconds);

    /// <summary>Flies until a condition is true, and returns the seconds that it took.</summary>
    public float Until(Func<bool> happens, float most = 60f)
    {
        float begun = Time;
        Run(most, () =>
        {
            if (Player is null)
                return false;
            foreach (var (unit, place) in towed)
            {
                if (unit.Exists())
                    unit.Object.SetPose(Plane.Object.ToWorld(place), Plane.Object.Rotation);
            }
            return !happens();
        });
        return Time - begun;
    }
}
