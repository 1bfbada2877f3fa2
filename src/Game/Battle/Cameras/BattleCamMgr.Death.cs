namespace Saltwing.Game;

/// <summary>What the player sees after the plane is lost: a fading shake, then the battle from above.</summary>
public sealed partial class BattleCamMgr
{
    const float ShakeSeconds = 4f, OverviewHeight = 1500f, OverviewTurn = 5f;

    static readonly Vector3 overviewAngles = new(30f, 0f, 0f);

    bool playerCreated;
    Routine? dying;

    void OnPlayerDead()
    {
        Camera last = CurrentCamera;
        TakeBack(tempCam);
        tempCam.Object.SetPose(last.Object.Position, last.Object.Rotation);
        tempCam.FieldOfView = last.FieldOfView;
        SwitchCamera(tempCam);
        LeaveWeather();
        TakeBack(movieCam);
        dying?.Stop();
        dying = Run(PlayerDieCameraMove());
    }

    IEnumerator<Wait> PlayerDieCameraMove()
    {
        playerCreated = false;
        Vector3 place = tempCam.Object.Position;
        Quaternion view = tempCam.Object.Rotation;
        for (float p = 0f; p < ShakeSeconds && !playerCreated; p += Clock.Delta)
        {
            float strength = MathF.Max(0f, 1f - p);
            var shake = new Vector3(MathF.Sin(17f * p), MathF.Sin(20f * p), MathF.Sin(34f * p));
            tempCam.Object.Rotation = Quaternion.Normalize(view * Space.Euler(shake * strength));
            yield return Wait.Frame;
        }
        tempCam.Object.SetPose(place with { Y = OverviewHeight }, Space.Euler(overviewAngles));
        while (!playerCreated)
        {
            if (!TimeEx.IsPaused)
                tempCam.Object.RotateAbout(Vector3.UnitY, OverviewTurn * Clock.Delta);
            yield return Wait.Frame;
        }
    }
}
