namespace Saltwing.Game;

/// <summary>Camera after the loss of the player's plane: it moves back until the whole fire is in view, then shows the battle from above. Also the last picture
/// of a battle between players.</summary>
public sealed partial class BattleCamMgr
{
    const float ShakeSeconds = 4f, FallBack = 80f, FallBackSeconds = 1.2f, Rise = 18f, Clearance = 12f, PlaneAhead = 17f;
    const float OverviewHeight = 1500f, OverviewTurn = 5f;

    const float LastClearance = 200f;

    static readonly Vector3 overviewAngles = new(30f, 0f, 0f), lastPlace = new(657f, 600f, -890f), lastAngles = new(33f, -30f, 0f);

    bool playerCreated;
    Routine? dying;

    /// <summary>Shows the land from above at the end of a battle between players.</summary>
    public void OnGameOver()
    {
        dying?.Stop();
        Vector3 place = lastPlace with { Y = MathF.Max(lastPlace.Y, Ground.HeightAt(lastPlace.X, lastPlace.Z) + LastClearance) };
        OpenTempCam(place, Space.Euler(lastAngles));
        TimeEx.PauseGame();
    }

    /// <summary>Enables the free camera at a place, with the field of view of the camera before it.</summary>
    void OpenTempCam(Vector3 place, Quaternion view)
    {
        float fieldOfView = CurrentCamera.FieldOfView;
        TakeBack(tempCam);
        tempCam.Object.SetPose(place, view);
        tempCam.FieldOfView = fieldOfView;
        SwitchCamera(tempCam);
        LeaveWeather();
    }

    void OnPlayerDead()
    {
        SceneObject last = CurrentCamera.Object;
        OpenTempCam(last.Position, last.Rotation);
        TakeBack(movieCam);
        dying?.Stop();
        dying = Run(PlayerDieCameraMove());
    }

    IEnumerator<Wait> PlayerDieCameraMove()
    {
        playerCreated = false;
        Vector3 place = tempCam.Object.Position;
        Quaternion view = tempCam.Object.Rotation;
        // after a vertical dive the camera shows the fire from the side, not from above
        Vector3 fire = place + tempCam.Object.Forward * PlaneAhead;
        fire.Y = MathF.Max(fire.Y, Ground.HeightAt(fire.X, fire.Z) + 2f);
        Vector3 back = Space.Normal(tempCam.Object.Forward with { Y = 0f }) * -FallBack + Vector3.UnitY * Rise;
        for (float p = 0f; p < ShakeSeconds && !playerCreated; p += Clock.Delta)
        {
            float strength = MathF.Max(0f, 1f - p);
            var shake = new Vector3(MathF.Sin(17f * p), MathF.Sin(20f * p), MathF.Sin(34f * p));
            float away = EaseTween.EaseOutCubic(0f, 1f, Smooth.Clamp01(p / FallBackSeconds));
            Vector3 eye = place + back * away;
            eye.Y = MathF.Max(eye.Y, Ground.HeightAt(eye.X, eye.Z) + Clearance);
            Quaternion atFire = Quaternion.Slerp(view, Space.Look(fire - eye), away);
            tempCam.Object.SetPose(eye, Quaternion.Normalize(atFire * Space.Euler(shake * strength)));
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
