/*
 * Plays a film by hanging the shared movie camera on its node and activating its object; stopping
 * reverses the activation and closes the camera.
 */
namespace Saltwing.Game;

/// <summary>One film: a node for the camera, and objects that move while it plays.</summary>
public sealed class MovieAnimationCom : Component
{
    public SceneObject cameraParent { get; set; } = null!;

    public void Play()
    {
        SceneObject camera = BattleCamMgr.Instance.movieCam.Object;
        camera.SetParent(cameraParent, keepWorldPose: false);
        // A zero local pose puts the camera exactly on the node, whose movement it then follows.
        camera.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        Object.Active = true;
        var moving = new List<FilmPath>();
        Object.Collect(moving);
        foreach (FilmPath path in moving)
            path.Restart();
        BattleCamMgr.Instance.OpenMovieCam();
    }

    public void Stop()
    {
        BattleCamMgr.Instance.CloseMovCam();
        Object.Active = false;
    }
}
