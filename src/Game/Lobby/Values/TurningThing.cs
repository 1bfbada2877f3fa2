using Saltwing.Engine.Ui;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Models that turn slowly inside a window.</summary>
static class TurningThing
{
    /// <summary>Size of a model as a share of its place. Planes and weapons are long and low, and refits stand above a frame.</summary>
    const float Share = 0.46f, LongShare = 0.74f, CardShare = 0.35f;

    const float Tilt = -12f;

    /// <summary>Shows the hangar's model of an item.</summary>
    /// <param name="skin">paint of a plane, or 0 for its default one</param>
    /// <returns>false for items that have only a picture, such as money, paint and portraits</returns>
    public static bool ShowHangarModel(this UiGraph place, int item, int skin = 0)
    {
        place.Model?.Show(null, 1f);
        if (ItemMgr.Instance.GetById(item) is not { } row || DataTool.GetGoodsModel(item, (GoodsType)row.type) is not { } thing)
            return false;
        if (place.Model is null)
            place.Show(new UiModel(place.Width, place.Height, 2));
        if (skin != 0)
            PlanePaint.Wear(thing, Digits.Of(skin));
        var holder = new SceneObject("Turning");
        thing.SetParent(holder);
        HangerPlaneMgr.ShowModel(thing, (GoodsType)row.type);
        float share = (GoodsType)row.type switch
        {
            GoodsType.PLANE_TYPE or GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE => LongShare,
            GoodsType.TZID_TYPE => CardShare,
            _ => Share,
        };
        place.Model!.Show(holder, MathF.Min(place.Width * Share, place.Height * share));
        holder.LocalEulerAngles = new Vector3(Tilt, 0, 0);
        return true;
    }

    public static void Clear(this UiGraph place) => place.Model?.Show(null, 1f);

    /// <summary>Creates a plane that stays within its place while it turns.</summary>
    public static SceneObject Plane(string name)
    {
        Model plane = PlaneModels.Get(name);
        var (low, high) = DisplayModels.Bounds(plane, Vector3.Zero);
        float reach = MathF.Max(MathF.Max(high.X, -low.X), MathF.Max(high.Z, -low.Z));
        SceneObject holder = new("Plane"), model = PlaneModels.Park(plane.Place(holder));
        model.LocalScale = new Vector3(1f / reach);
        model.LocalEulerAngles = new Vector3(0f, 150f, 0f);
        return holder;
    }
}

/// <summary>Turns its object by a number of degrees per second.</summary>
sealed class Turning(Vector3 speed) : Component
{
    protected override void OnUpdate() => Object.LocalRotation = Space.Euler(speed * Clock.Delta) * Object.LocalRotation;
}

/// <summary>Swings its object to both sides. The default is very small and only keeps the hangar from looking frozen.</summary>
sealed class SlowDrift(float degrees, float seconds) : Component
{
    public SlowDrift() : this(2.2f, 36f)
    {
    }

    protected override void OnUpdate() =>
        Object.LocalEulerAngles = new Vector3(0, degrees * MathF.Sin((float)(Clock.RealTime % seconds) / seconds * MathF.Tau), 0);
}
