/*
 * Builds two camera vectors for a plane from the number lists in its row. Each falls back to fixed
 * values when the plane has no row or the list is too short.
 */
using System.Numerics;

namespace Saltwing.Tables;

partial class Configs
{
    public class PlayerPlaneSetting : RowMap<PlayerPlaneSettingData>;

    public class PlayerPlaneSettingData
    {
        [RowOf(typeof(PlaneCode))] public string id = "";
        public float[] cameraTuning = [];
        /// <summary>height, depth</summary>
        public float[] cameraOffset = [];
    }
}

/// <summary>Position of the camera behind each plane.</summary>
public class PlayerPlaneSettingMgr : ConfigDataMgr<PlayerPlaneSettingMgr, Configs.PlayerPlaneSetting>
{
    /// <summary>
    /// Needs at least three numbers and ignores further ones.
    /// </summary>
    public Vector3 GetCameraTuning(string planeId) =>
        tableData.Find(planeId)?.cameraTuning is [var x, var y, var z, ..] ? new(x, y, z) : new(10, 3, 18);

    /// <summary>
    /// The list has no sideways value, so x stays 0: [2, -15] gives (0, 2, -15).
    /// </summary>
    public Vector3 GetCameraOffset(string planeId) =>
        tableData.Find(planeId)?.cameraOffset is [var height, var depth, ..] ? new(0, height, depth) : new(0, 2.5f, -16.5f);
}
