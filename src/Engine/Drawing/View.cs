using System.Numerics;

namespace Saltwing.Engine;

public sealed partial class World
{
    public View View { get; } = new();
}

public abstract partial class Component
{
    internal int ViewSlot = -1;

    /// <summary>For what is only there for the eye: sleeps out of sight.</summary>
    protected bool SleepsUnseen()
    {
        if (World.View.Watched)
            return false;
        Sleep();
        return true;
    }
}

/// <summary>Everything that can be seen in a world, and from where. Components put themselves here while they run;
/// a window reads it. Without a window it still answers what a camera would see.</summary>
public sealed class View
{
    readonly List<Camera> cameras = [];
    Camera? chosen;
    int beingPainted;

    /// <summary>Logical size of the picture: positions on the screen are in its units.</summary>
    public Vector2 ScreenSize { get; set; } = new(1280, 720);

    public Quality Quality { get; set; } = Quality.Normal;

    /// <summary>Set by a window that draws this world: without one, particles are not worked out.</summary>
    public bool Watched { get; set; }

    /// <summary>How much of sky and land is painted, 0 to 1. Without a window nothing has to be.</summary>
    public float Painted { get; set; } = 1f;

    /// <summary>Skins that will be seen soon: they count for <see cref="Painted"/>.</summary>
    public HashSet<Skin> SkinsAhead { get; } = [];

    /// <summary>Made as long as no sky is there; nothing waits for it.</summary>
    public SceneAhead? Ahead { get; set; }

    /// <summary>Cameras that run, in the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    public List<MeshRenderer> Meshes { get; } = [];

    public List<ISpeckSource> SpeckSources { get; } = [];

    public List<Mirror> Mirrors { get; } = [];

    /// <summary>What one part of a scene draws and any other may show, by name.</summary>
    public Dictionary<string, RenderTarget> SharedPictures { get; } = [];

    /// <summary>Blasts that light up what is near them.</summary>
    public List<Flash> Flashes { get; } = [];

    /// <summary>Units per second; smoke goes with it.</summary>
    public Vector3 Wind { get; set; } = new(11f, 0f, 4f);

    /// <summary>By the names that the interface knows them by.</summary>
    public Dictionary<string, LivePicture> LivePictures { get; } = [];

    /// <summary>Some of them are not finished yet.</summary>
    public bool IsPainting => beingPainted > 0;

    /// <summary>Paints a picture beside the game when it is first wanted, unless no window shows this world.</summary>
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
            finally
            {
                Interlocked.Decrement(ref beingPainted);
            }
        });
    }

    /// <summary>Those that one can fly into.</summary>
    public List<CloudAir> Clouds { get; } = [];

    /// <summary>Where something has torn the sea open lately.</summary>
    public List<WakePoint> Wake { get; } = [];

    public Sky? Sky { get; internal set; }

    /// <summary>None: the haze is that of the sky's mood.</summary>
    public WColorBlend? ColorBlend { get; internal set; }

    public Sea? Sea { get; internal set; }

    public TerrainRenderer? Terrain { get; internal set; }

    public Hall? Hall { get; internal set; }

    /// <summary>Water that runs over the glass before the eye.</summary>
    public LensDrops Drops { get; } = new();

    /// <summary>Takes the place of the hall while it stands.</summary>
    public FrostedGlass? Glass { get; internal set; }

    /// <summary>The next picture of the hall, without what stands in it, is kept for the glass.</summary>
    public bool GlassShot { get; set; }

    /// <summary>The whole screen instead of a window; the window sees to it.</summary>
    public bool FullScreen { get; set; }

    /// <summary>The camera that markers, radar, aim and ears go by: the chosen one while it runs, else the last that
    /// draws a whole scene on the screen.</summary>
    public Camera? Current
    {
        get
        {
            if (chosen is { IsRunning: true })
                return chosen;
            for (int i = cameras.Count - 1; i >= 0; i--)
            {
                if (cameras[i] is { Target: null, Clear: not CameraClear.Nothing })
                    return cameras[i];
            }
            return null;
        }
        set => chosen = value;
    }

    public void Show(MeshRenderer mesh) => Put(Meshes, mesh, mesh);

    public void Hide(MeshRenderer mesh) => Take(Meshes, mesh);

    public void Show(ISpeckSource source) => Put(SpeckSources, source, (Component)source);

    public void Hide(ISpeckSource source) => Take(SpeckSources, (Component)source);

    static void Put<T>(List<T> list, T thing, Component component)
    {
        component.ViewSlot = list.Count;
        list.Add(thing);
    }

    /// <summary>The last one takes the free place: what is drawn is sorted anyway.</summary>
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

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        Sort();
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Sort()
    {
        // stable: of two with the same order, the later one draws over the earlier one
        List<Camera> sorted = cameras.OrderBy(c => c.Order).ToList();
        cameras.Clear();
        cameras.AddRange(sorted);
    }
}
