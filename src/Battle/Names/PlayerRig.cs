namespace Saltwing.Battle;

/// <summary>Names of the nodes between the player's plane and its model, and between the plane and its camera.</summary>
public static class PlayerRig
{
    public const string Fighter = "Fighter", FightRotate = "FightRotate", AeroRotate = "AeroRotate", LayerX = "LayerX";
    public const string RealModel = "RealModel", ModelMaster = "ModelMaster";
    public const string CameraOffset = "CameraOffset", CameraAero = "CameraAero", CameraPivot = "CameraPivot", Camera = "Camera";

    /// <summary>Node below the camera's pivot. The gun sight is drawn where it points.</summary>
    public const string NosePoint = "NosePoint";
    public const string SpeedLines = "SpeedLines", SonicBoom = "SonicBoom";
}
