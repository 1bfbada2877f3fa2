/*
 * Fills an interface frame with a small looping 3D scene: Fly shows the player's equipped plane on
 * a manoeuvre's path, and Fire runs a SpecialFilm with it. Both look up their table row first and
 * leave the frame untouched if it yields no usable type. Picture then builds the interface layers,
 * hands them to the frame and returns the graph whose model shows the scene.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Plays a manoeuvre or a special weapon in a loop, inside a frame of the interface.</summary>
static class Watching
{
    const float TraceWidth = 3f;

    public static void Fly(this UiLoader frame, int manoeuvre)
    {
        if (ManeuverActionMgr.Instance.GetById(manoeuvre)?.saType is not { } type)
            return;
        UiGraph picture = Picture(frame);
        var sky = new SceneObject("Sky");
        SceneObject plane = PlaneModels.Fly(PlaneModels.Get(OwnPlane).Place(sky));
        picture.Model!.Show(sky, frame.Height * 0.42f);
        sky.LocalEulerAngles = new Vector3(-22f, 62f, 0f);
        (Vector3 Place, Quaternion Heading)[] way = FlightPath.Of(type);
        plane.Add(new Demonstration(way));
        LineStrip trace = sky.Add(new LineStrip
        {
            StartWidth = TraceWidth, EndWidth = TraceWidth, StartColour = Palette.Accent.Fade(0.2f), EndColour = Palette.Accent,
        });
        // The points are world positions worked out once, so the sky must already have its final
        // angles here. The plane moves in local poses of the same sky.
        trace.Points.AddRange(way.Select(pose => sky.ToWorld(pose.Place)));
    }

    public static void Fire(this UiLoader frame, int special)
    {
        if (SpecialWeaponMgr.Instance.GetById(special) is not { } row || !Enum.TryParse(row.weaponType, out SpecialWeaponType type))
            return;
        var stage = new SceneObject("Stage");
        Picture(frame).Model!.Show(stage, frame.Height * 0.42f);
        stage.LocalEulerAngles = new Vector3(-14f, 72f, 0f);
        stage.Add(new SpecialFilm(SpecialScript.Of(type), OwnPlane));
    }

    static string OwnPlane => PlaneConfigureMgr.Instance.tableData.Find(BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId)?.model ?? "kestrel";

    static UiGraph Picture(UiLoader frame)
    {
        var picture = new UiGraph { Size = frame.Size, Pin = Pin.Fill };
        picture.Show(new UiModel(frame.Width, frame.Height, 2));
        var content = new UiComponent { Size = frame.Size };
        content.AddChild(picture);
        frame.Hold(content);
        return picture;
    }

    sealed class Demonstration((Vector3 Place, Quaternion Heading)[] way) : Component
    {
        const float Seconds = 4f, PlaneSize = 0.045f;

        /// <summary>
        /// Share of the loop that has passed, from 0 up to 1, not seconds.
        /// </summary>
        float time;

        protected override void OnUpdate()
        {
            time = (time + World.Clock.RealDelta / Seconds) % 1f;
            float place = time * (way.Length - 1);
            // With 5 poses and a time of 0.6, place is 2.4: the plane is 0.4 of the way from pose
            // 2 to pose 3. Math.Min keeps the second index valid for a path of one pose.
            var (from, to) = (way[(int)place], way[Math.Min((int)place + 1, way.Length - 1)]);
            float share = place - (int)place;
            Object.SetLocalPose(Vector3.Lerp(from.Place, to.Place, share), Quaternion.Slerp(from.Heading, to.Heading, share));
            Object.LocalScale = new Vector3(PlaneSize);
        }
    }
}
