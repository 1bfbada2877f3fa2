namespace Saltwing.Battle;

/// <summary>Names of the points and moving parts that every plane model has. Left and right as the pilot sees them.</summary>
public static class PlaneParts
{
    public const string
        Nose = "Nose",
        Muzzle = "Muzzle",
        MissileLeft = "MissileLeft", MissileRight = "MissileRight",
        ChainMissile = "ChainMissile",
        EffectFront = "EffectFront", EffectBack = "EffectBack",
        HitPoint = "HitPoint",
        WingTipLeft = "WingTipLeft", WingTipRight = "WingTipRight",
        NozzleLeft = "NozzleLeft", NozzleRight = "NozzleRight", NozzleMiddle = "NozzleMiddle",
        Wheels = "Wheels",
        AileronLeft = "AileronLeft", AileronRight = "AileronRight",
        ElevatorLeft = "ElevatorLeft", ElevatorRight = "ElevatorRight",
        CanardLeft = "CanardLeft", CanardRight = "CanardRight",
        RudderLeft = "RudderLeft", RudderRight = "RudderRight", RudderMiddle = "RudderMiddle",
        AirBrake = "AirBrake",
        Petals = "Petals",
        Ejector = "Ejector",
        Propeller = "Propeller";

    /// <summary>Name of the point that a special weapon hangs from: position 1 or 2, side A or B, or C for the middle.</summary>
    public static string Special(int position, char side) => $"Special{position}{side}";
}
