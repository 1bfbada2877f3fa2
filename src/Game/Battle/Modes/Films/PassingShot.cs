namespace Saltwing.Game;

/// <summary>Looks at a plane that flies straight on: from ahead of its wing slowly to behind it.</summary>
public sealed class PassingShot(SceneObject plane) : Component
{
    const float Seconds = 9f;

    static readonly Vector3 ahead = new(12f, 2f, 24f), behind = new(-9f, 4f, -20f);

    float time;

    protected override void OnStarted() => BattleCamMgr.inst.OpenMovieCam();

    protected override void OnLateUpdate()
    {
        if (!plane.Exists())
            return;
        time += Clock.Delta;
        Vector3 place = plane.ToWorld(Vector3.Lerp(ahead, behind, Smooth.Clamp01(time / Seconds)));
        BattleCamMgr.inst.movieCam.Object.SetPose(place, Space.Look(plane.Position - place));
    }

    protected override void OnDestroyed() => BattleCamMgr.inst.CloseMovCam();
}
