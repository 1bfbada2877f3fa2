/*
 * Sets the plane on the hall's floor by the wheel height that the hall gives for it, and adds a
 * fixed camera; Popups builds this scene behind its windows.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Gallery;

/// <summary>A plane on the turntable of the hangar.</summary>
static class HangarStage
{
    public static void Build()
    {
        HangarHall.Place();
        SceneObject plane = PlaneModels.Park(PlaneModels.Get("kestrel").Place());
        plane.Position = new Vector3(0, HangarHall.WheelHeight("kestrel"), 0);
        plane.LocalScale = new Vector3(0.86f);
        var eye = new SceneObject("Camera");
        // The direction is target minus eye, so both copies of the eye's position must change
        // together.
        eye.SetPose(new Vector3(-9.6f, 4.9f, 15f), Space.Look(new Vector3(1f, 1.05f, 0.2f) - new Vector3(-9.6f, 4.9f, 15f)));
        eye.Add(new Camera { FieldOfView = 38.5f, Near = 0.3f });
    }
}
