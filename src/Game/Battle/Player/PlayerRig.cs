/*
 * Keeps node names in one place as constants, so that lookups share one spelling. The text has to
 * match the node in the rig or model, and the compiler cannot check that.
 */
namespace Saltwing.Game;

/// <summary>Names of the nodes that the player's rig and every plane model have.</summary>
public static class PlaneNodes
{
    public const string CameraOffset = "CameraOffset", CameraAero = "CameraAero", CameraPivot = "CameraPivot", Camera = "Camera";
    public const string Fighter = "Fighter", FightRotate = "FightRotate", AeroRotate = "AeroRotate", LayerX = "LayerX";
    public const string RealModel = "RealModel", ModelMaster = "ModelMaster";
    public const string SpeedLines = "SpeedLines", SonicBoom = "SonicBoom";

    // below the model
    public const string Muzzle = "Muzzle", HitPoint = "HitPoint", Wheels = "Wheels";
    /// <summary>
    /// Left and right are separate nodes, so a model needs both names of a pair.
    /// </summary>
    public const string MissileLeft = "MissileLeft", MissileRight = "MissileRight";
    public const string WingTipLeft = "WingTipLeft", WingTipRight = "WingTipRight", Nose = "Nose";
    public const string NozzleLeft = "NozzleLeft", NozzleRight = "NozzleRight";
}
