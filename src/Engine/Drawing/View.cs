using System.Numerics;

namespace Saltwing.Engine;

public sealed partial class World
{
    public View View { get; } = new();
}

public abstract partial class Component
{
    internal int ViewSlot = -1;

    /// <summary>Puts a component that only matters for the picture to sleep, if no window shows the world.</summary>
    /// <returns>whether it sleeps</returns>
    protected bool SleepsUnseen()
    {
        if (World.View.Watched)
            return false;
        Sleep();
        return true;
    }
}

/// <summary>Everything visible in a world, and its cameras. Components add themselves while they are active, and a window draws them. The cameras
/// also work without a window.</summary>
public sealed class View
{
    int beingPainted;

    /// <summary>Size of the screen in logical pixels, the unit of all positions on the screen.</summary>
    public Vector2 ScreenSize { get; set; } = new(1280, 720);

    public Quality Quality { get; set; } = Quality.Normal;

    /// <summary>True when a window draws this world. Without one, particles are not computed.</summary>
    public bool Watched { get; set; }

    /// <summary>Progress of painting sky and land, 0 to 1. Without a window it is always 1.</summary>
    public float Painted { get; set; } = 1f;

    /// <summary>Skins that will be needed soon. They count for <see cref="Painted"/>.</summary>
    public HashSet<Skin> SkinsAhead { get; } = [];

    /// <summary>The next outdoor scene, painted in advance while no sky is shown. No loading screen waits for it.</summary>
    public SceneAhead? Ahead { get; set; }

    /// <summary>Active cameras, in the order in which they were switched on. Later ones draw over earlier ones.</summary>
    public List<Camera> Cameras { get; } = [];

    public List<MeshRenderer> Meshes { get; } = [];

    public List<ISpeckSource> SpeckSources { get; } = [];

    public List<Mirror> Mirrors { get; } = [];

    /// <summary>Pictures that one part of a scene draws for others, by name.</summary>
    public Dictionary<string, RenderTarget> SharedPictures { get; } = [];

    /// <summary>Explosions that light up their surroundings.</summary>
    public List<Flash> Flashes { get; } = [];

    /// <summary>Wind in units per second. It carries smoke along.</summary>
    public Vector3 Wind { get; set; } = new(11f, 0f, 4f);

    /// <summary>Pictures painted by code, by the names used in the interface.</summary>
    public Dictionary<string, LivePicture> LivePictures { get; } = [];

    /// <summary>True while pictures are being painted in the background.</summary>
    public bool IsPainting => beingPainted > 0;

    /// <summary>Paints a picture in the background when it is first requested. Does nothing without a window.</summary>
    public void PaintOnce(string name, int width, int height, Action<LivePicture> paint)
    {
        if (!Watched || LivePictures.ContainsKey(name))
            return;
        LivePicture picture = LivePictures[name] = new LivePicture(width, height);
        Interlocked.Increment(ref beingPainted);
        Task.Run(() =>
        {
            try
            {
                paint(picture);
                picture.Changed();
            }
            catch (Exception e)
            {
                Log.Error($"the picture {name} could not be painted: {e}");
            }
            finally
            {
                Interlocked.Decrement(ref beingPainted);
            }
        });
    }

    /// <summary>Clouds that planes can fly into.</summary>
    public List<CloudAir> Clouds { get; } = [];

    /// <summary>Recent trails of foam on the sea.</summary>
    public List<WakePoint> Wake { get; } = [];

    public Sky? Sky { get; internal set; }

    /// <summary>Haze settings of the scene. Null: the haze of the sky's mood.</summary>
    public WColorBlend? ColorBlend { get; internal set; }

    public Sea? Sea { get; internal set; }

    public TerrainRenderer? Terrain { get; internal set; }

    public Hall? Hall { get; internal set; }

    /// <summary>Water drops on the lens of the camera.</summary>
    public LensDrops Drops { get; } = new();

    /// <summary>Frosted glass that is shown in place of the hall.</summary>
    public FrostedGlass? Glass { get; internal set; }

    /// <summary>Requests that the next picture of the hall, without the models in it, is kept for the frosted glass.</summary>
    public bool GlassShot { get; set; }

    /// <summary>True for full screen, false for a window. The window applies the change.</summary>
    public bool FullScreen { get; set; }

    /// <summary>The camera that markers, radar, aim and sound refer to: the last one that draws a whole scene on the screen.</summary>
    public Camera? Current => Cameras.FindLast(static camera => camera is { Target: null, Clear: not CameraClear.Nothing });

    public void Show(MeshRenderer mesh) => Put(Meshes, mesh, mesh);

    public void Hide(MeshRenderer mesh) => Take(Meshes, mesh);

    public void Show(ISpeckSource source) => Put(SpeckSources, source, (Component)source);

    public void Hide(ISpeckSource source) => Take(SpeckSources, (Component)source);

    static void Put<T>(List<T> list, T thing, Component component)
    {
        component.ViewSlot = list.Count;
        list.Add(thing);
    }

    /// <summary>Removes an entry and moves the last one into its place. The order does not matter, because everything is sorted before drawing.</summary>
    static void Take<T>(List<T> list, Component component)
    {
        int slot = component.ViewSlot, last = list.Count - 1;
        component.ViewSlot = -1;
        if (slot < last)
        {
            list[slot] = list[last];
            ((Component)(object)list[slot]!).ViewSlot = slot;
        }
        list.RemoveAt(last);
    }
}
