namespace Saltwing.Game;

/// <summary>Film of a plane that flies straight on: the camera moves slowly around it, from the front to the back.</summary>
public sealed class PassingShot(SceneObject plane) : Component
{
    const float Seconds = 9f;

    /// <summary>Position of the camera at the beginning and at the end: degrees from the plane's nose, metres away, and metres above.</summary>
    static readonly Vector3 ahead = new(24f, 25f, 2f), behind = new(162f, 21f, 5f);

    float time;

    protected override void OnStarted() => BattleCamMgr.Instance.OpenMovieCam();

    protected override void OnLateUpdate()
    {
        if (!plane.Exists())
            return;
        time += Clock.Delta;
        Vector3 now = Vector3.Lerp(ahead, behind, Smooth.Clamp01(time / Seconds));
        Vector3 place = plane.ToWorld(Space.Rotate(Space.Euler(0f, now.X, 0f), new Vector3(0f, 0f, now.Y)) + Vector3.UnitY * now.Z);
        BattleCamMgr.Instance.movieCam.Object.SetPose(place, Space.Look(plane.Position - place));
    }

    protected override void OnRelease() => BattleCamMgr.Instance.CloseMovCam();
}
